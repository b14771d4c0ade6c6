import { useEffect, useEffectEvent } from "react";
import type { AppEventPayloads } from "./AppEvent";
import { eventBus } from "./eventBus";

/** Hears a notice while the component is mounted, always with the listener of the latest render. */
export function useEventListener<Name extends keyof AppEventPayloads>(
  name: Name,
  listener: (payload: AppEventPayloads[Name]) => void,
): void {
  const hear = useEffectEvent(listener);
  useEffect(() => eventBus.on(name, (payload) => hear(payload)), [name]);
}
