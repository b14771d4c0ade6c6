import { date, number, text } from "@/database/schema/columns";
import { defineModel, type RowOf } from "@/database/schema/Model";
import { TableName } from "@/database/schema/TableName";

const columns = {
  group_id: text(),
  creator_id: text(),
  /** Copied from the unsent row, and from the service's message once that is known. */
  created_at: date,
  cancelled_at: date,
  /** The number of the service's message; 0 until that is stored. */
  message_id: number,
};

/**
 * A note about a message that the user cancelled while it was unknown whether the service has it. Has the unsent row's
 * id.
 */
export interface CancelledMessage extends RowOf<typeof columns> {}

export const CancelledMessageModel = defineModel<CancelledMessage>(TableName.cancelled_messages, columns);
