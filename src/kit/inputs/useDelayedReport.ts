import { useEffect, useLayoutEffect, useRef } from "react";

/**
 * Passes on the last report of a burst, `milliseconds` after it, to the handler of that moment. With 0 every report
 * goes out at once. One that still waits when the component goes away is dropped.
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
