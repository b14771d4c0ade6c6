import { useRef } from "react";
import { useMount } from "./useMount";

/** Returns a function that tells whether the component is still in the page, for what happens after an answer. */
export function useIsMounted(): () => boolean {
  const isMounted = useRef(true);
  useMount(() => {
    isMounted.current = true;
    return () => {
      isMounted.current = false;
    };
  });
  return () => isMounted.current;
}
