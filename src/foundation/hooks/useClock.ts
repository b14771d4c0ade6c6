import { useSyncExternalStore } from "react";

const MINUTE = 60_000;

function subscribe(listener: () => void): () => void {
  const wait = () =>
    setTimeout(
      () => {
        timer = wait();
        listener();
      },
      MINUTE - (Date.now() % MINUTE),
    );
  let timer = wait();
  return () => clearTimeout(timer);
}

/** A plain value that depends on the time of day. It is read again at each full minute. */
export const useClock = <Value extends string | boolean>(read: () => Value): Value =>
  useSyncExternalStore(subscribe, read);
