import type { MessagePatch } from "@/database/records/Message";
import { matchUnsentRows } from "@/database/repositories/matchUnsentRows";
import { recallCancelledMessages } from "./cancelledMessages";
import { outbox } from "./outbox";

/** For stored messages that came by push or fetch: the next one may go out, and a cancelled one is recalled. */
export async function markOwnArrived(messages: readonly MessagePatch[]): Promise<void> {
  const unsent = [...outbox.values()].map((sending) => sending.message);
  for (const unsentId of (await matchUnsentRows(unsent, messages)).values()) outbox.get(unsentId)?.markArrived();
  recallCancelledMessages();
}
