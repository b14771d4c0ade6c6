import { useEffect, useRef } from "react";

/** Returns the value of the previous render; nothing in the first one. */
export function usePrevious<Value>(value: Value): Value | undefined {
  const previous = useRef<Value>(undefined);
  useEffect(() => {
    previous.current = value;
  }, [value]);
  return previous.current;
}
