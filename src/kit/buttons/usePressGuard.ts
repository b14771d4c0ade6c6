import { useRef } from "react";

const QUIET_MILLISECONDS = 555;

/** Lets the first press of a burst through. Every press, also a dropped one, starts the wait anew. */
export function usePressGuard(onPress: (() => void) | undefined): () => void {
  const lastPress = useRef(Number.NEGATIVE_INFINITY);
  return () => {
    const now = performance.now();
    const isRepeat = now - lastPress.current < QUIET_MILLISECONDS;
    lastPress.current = now;
    if (!isRepeat) onPress?.();
  };
}
