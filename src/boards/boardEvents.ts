/** The payloads of the board's events. */
import type { AppEvent } from "@/foundation/events/AppEvent";

declare module "@/foundation/events/AppEvent" {
  interface AppEventPayloads {
    /** The id of the post to show beside the list, or undefined for none. */
    [AppEvent.VISIBLE_POST_DETAIL]: string | undefined;
    [AppEvent.REFRESH_EVENTS]: undefined;
    [AppEvent.REFRESH_CATEGORY]: undefined;
  }
}
