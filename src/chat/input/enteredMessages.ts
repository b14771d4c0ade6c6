import type { UnsentMessage } from "@/database/records/messageBuilders";
import { createSignal } from "@/foundation/events/createSignal";

export interface Entered {
  messages: readonly UnsentMessage[];
  /** Settles when they are stored, or back in the draft. */
  until: Promise<unknown>;
}

/** Given in the turn in which a text leaves the field, so that the list shows it while its row is being written. */
export const entered$ = createSignal<Entered>();
