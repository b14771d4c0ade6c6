import { useEffect, useLayoutEffect, useRef } from "react";

/**
 * A debounce: passes on the last report of a burst after `milliseconds`, to the handler of the latest render. With 0,
 * every report is passed on at once. A report that still waits at unmount is dropped.
 */
export function useDelayedReport<Values extends unknown[]>(
  handler: ((...values: Values) => void) | undefined,
  milliseconds: number,
): (...values: Values) => void {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const latestHandler = useRef(handler);
  useLayoutEffect(() => {
    latestHandler.current = handler;
  });
  useEffect(() => () => clearTimeout(timer.current), []);

  return (...values) => {
    clearTimeout(timer.current);
    if (milliseconds === 0) handler?.(...values);
    else timer.current = setTimeout(() => latestHandler.current?.(...values), milliseconds);
  };
}
