import type { MessagePatch } from "@/database/records/Message";
import { deleteNullKeys } from "@/foundation/recordFields";

/** Columns that must not leave this device. `creator`, for one, contains the nickname that the user gave a person. */
const LOCAL_FIELDS = [
  "state",
  "row_key",
  "creator",
  "has_link",
  "quote_message_id",
  "quote_creator_id",
  "search_origin_message",
] as const;

/** Returns a copy without empty and local fields. */
export function prepareMessageForSend<Prepared extends MessagePatch>(message: Prepared): Prepared {
  const prepared = deleteNullKeys({ ...message });
  for (const field of LOCAL_FIELDS) delete prepared[field];
  const files = prepared.content?.files?.map(({ localPath: _, ...file }) => file);
  return files ? { ...prepared, content: { ...prepared.content, files } } : prepared;
}
