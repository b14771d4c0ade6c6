/** Whether the user has asked the system for less motion. By itself, the browser glides all the same. */
export const isStill = (): boolean => Boolean(globalThis.matchMedia?.("(prefers-reduced-motion: reduce)").matches);

/** For the `behavior` of a scrolling that glides. */
export const getScrollBehavior = () => (isStill() ? "auto" : "smooth");
