import { useState } from "react";
import { getLocalStorageItem, setLocalStorageItem } from "@/foundation/storage/entries";
import { StorageKey } from "@/foundation/storage/StorageKey";

export const LEAST_OPACITY = 30;
export const MOST_OPACITY = 100;

const withinBounds = (opacity: unknown) =>
  typeof opacity === "number" ? Math.min(Math.max(opacity, LEAST_OPACITY), MOST_OPACITY) : MOST_OPACITY;

/** In percent. A new note starts with the last chosen value; open notes keep their own. */
export function useNoteOpacity(): [number, (opacity: number) => void] {
  const [opacity, setOpacity] = useState(() => withinBounds(getLocalStorageItem(StorageKey.STICKY_OPACITY)));
  function change(next: number): void {
    setOpacity(next);
    setLocalStorageItem(StorageKey.STICKY_OPACITY, next);
  }
  return [opacity, change];
}
