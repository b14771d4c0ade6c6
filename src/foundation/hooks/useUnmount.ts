import { useMount } from "./useMount";

/** Runs the function of the first render at unmount. */
export const useUnmount = (cleanUp: () => void): void => useMount(() => cleanUp);
