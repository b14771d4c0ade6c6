import { list, object, optionalDate, optionalText, type TimeInput, text } from "@/database/schema/columns";
import { defineModel, type RowOf } from "@/database/schema/Model";
import { TableName } from "@/database/schema/TableName";

interface StoredMention {
  memberId: string;
  name: string;
  start: number;
}

/** A begun change of a message. */
export interface StoredEdit {
  /** The message's row id. */
  id?: string;
  text?: string;
  mentions?: readonly StoredMention[];
  /** Earlier versions stored `schedule_at`, which was mostly a copy of the message's own time at that moment. */
  chosen_time?: TimeInput | null;
  /** Missing for an edit that the user has left. One that was sent counts as unanswered when the app starts again. */
  stage?: "open" | "unanswered";
}

const columns = {
  text: text(),
  mentions: list<StoredMention>(),
  schedule_at: optionalDate,
  /** The row id of the message that is being answered. */
  quote_id: optionalText(),
  edits: list<StoredEdit>(),
  /** Earlier versions stored one edit here, and did not say whether it was open or left. */
  edit: object<StoredEdit>(),
};

/** What the user has written in a chat's message field and not sent. Has the group's id. */
export interface StoredDraft extends RowOf<typeof columns> {}

export const DraftModel = defineModel<StoredDraft>(TableName.drafts, columns);
