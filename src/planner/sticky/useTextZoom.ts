import { useSyncExternalStore } from "react";

/** A window's own width does not grow with its text. A hidden one may have none. */
const readZoom = () => (innerWidth > 0 ? outerWidth / innerWidth : 1);

function subscribe(onChange: () => void): () => void {
  addEventListener("resize", onChange);
  return () => removeEventListener("resize", onChange);
}

/** By how much the user has enlarged the text of this frameless window. */
export const useTextZoom = (): number => useSyncExternalStore(subscribe, readZoom);
