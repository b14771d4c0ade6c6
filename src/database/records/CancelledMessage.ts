import { date, number, text } from "@/database/schema/columns";
import { defineModel, type RowOf } from "@/database/schema/Model";
import { TableName } from "@/database/schema/TableName";

const columns = {
  group_id: text(),
  creator_id: text(),
  /** That of the unsent row, and of the service's message once that is known. */
  created_at: date,
  cancelled_at: date,
  /** 0 until the service's message has been stored. */
  message_id: number,
};

/** A message that the user took back before it was known whether the service has it. It has the unsent row's id. */
export interface CancelledMessage extends RowOf<typeof columns> {}

export const CancelledMessageModel = defineModel<CancelledMessage>(TableName.cancelled_messages, columns);
