import { useRef } from "react";

const QUIET_MILLISECONDS = 555;

/** A leading-edge debounce: only the first press of a burst counts, and every press restarts the wait. */
export function usePressGuard<Values extends unknown[] = []>(
  onPress: ((...values: Values) => void) | undefined,
  quietMilliseconds = QUIET_MILLISECONDS,
): (...values: Values) => void {
  const lastPress = useRef(Number.NEGATIVE_INFINITY);
  return (...values) => {
    const now = performance.now();
    const isRepeat = now - lastPress.current < quietMilliseconds;
    lastPress.current = now;
    if (!isRepeat) onPress?.(...values);
  };
}
