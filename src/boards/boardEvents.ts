/** What the board's notices carry. */
import type { AppEvent } from "@/foundation/events/AppEvent";

declare module "@/foundation/events/AppEvent" {
  interface AppEventPayloads {
    /** The post to show beside the list, or none. */
    [AppEvent.VISIBLE_POST_DETAIL]: string | undefined;
    [AppEvent.REFRESH_EVENTS]: undefined;
    [AppEvent.REFRESH_CATEGORY]: undefined;
  }
}
