import type { MessagePatch } from "@/database/records/Message";
import { findTwins } from "@/database/repositories/findTwins";
import { recallCancelledMessages } from "./cancelledMessages";
import { outbox } from "./outbox";

/** For stored messages that came by push or fetch: the next one may go out, and a cancelled one is recalled. */
export async function settleOwnMessages(messages: readonly MessagePatch[]): Promise<void> {
  const unsent = [...outbox.values()].map((sending) => sending.message);
  for (const unsentId of (await findTwins(unsent, messages)).values()) outbox.get(unsentId)?.markArrived();
  recallCancelledMessages();
}
