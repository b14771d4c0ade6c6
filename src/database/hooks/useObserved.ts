import { useSyncExternalStore } from "react";
import type { Observation } from "@/database/observation/Observation";

const NOTHING = { subscribe: () => () => {}, get: () => undefined };

/** Follows an observation while the component is mounted. Returns undefined until its first value, or without one. */
export function useObserved<Value>(observation: Observation<Value> | undefined): Value | undefined {
  const { subscribe, get } = observation ?? NOTHING;
  return useSyncExternalStore(subscribe, get);
}
