import { type DependencyList, useEffect, useEffectEvent } from "react";

/** Runs work once the screen has been painted, and again when a dependency has changed. */
export function useRunAfterInteractions(work: () => void, dependencies: DependencyList = []): void {
  const run = useEffectEvent(work);
  useEffect(() => {
    // A timer, because frames and idle periods do not come while the window is hidden.
    const timer = setTimeout(() => run());
    return () => clearTimeout(timer);
  }, [...dependencies]);
}
