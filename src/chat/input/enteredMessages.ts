import type { UnsentMessage } from "@/database/records/messageBuilders";
import { createSignal } from "@/foundation/events/createSignal";

export interface Entered {
  messages: readonly UnsentMessage[];
  /** Settles when the messages are stored, or back in the draft. */
  until: Promise<unknown>;
}

/** Sent at once when a text leaves the field, so that the list shows the message before its row is stored. */
export const entered$ = createSignal<Entered>();
