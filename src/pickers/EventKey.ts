import type { AppEvent } from "@/foundation/events/AppEvent";

/** What an ACTION_CALENDAR notice asks for. */
export enum EventKey {
  BACK_PRESS = "BACK_PRESS",
}

declare module "@/foundation/events/AppEvent" {
  interface AppEventPayloads {
    [AppEvent.ACTION_CALENDAR]: { key: EventKey };
  }
}
