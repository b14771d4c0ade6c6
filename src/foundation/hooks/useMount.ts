import { type EffectCallback, useEffect, useEffectEvent } from "react";

/** Runs after the first render; a function that it returns runs at unmount. */
export function useMount(effect: EffectCallback): void {
  const run = useEffectEvent(effect);
  useEffect(() => run(), []);
}
