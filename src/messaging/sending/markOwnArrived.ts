import type { MessagePatch } from "@/database/records/Message";
import { matchUnsentRows } from "@/database/repositories/matchUnsentRows";
import { recallCancelledMessages } from "./cancelledMessages";
import { outbox } from "./outbox";

/**
 * Call it for stored messages that came by push or fetch: the user's next one can then be sent, a cancelled one
 * recalled.
 */
export async function markOwnArrived(messages: readonly MessagePatch[]): Promise<void> {
  const unsent = [...outbox.values()].map((sending) => sending.message);
  for (const unsentId of (await matchUnsentRows(unsent, messages)).values()) outbox.get(unsentId)?.markArrived();
  recallCancelledMessages();
}
