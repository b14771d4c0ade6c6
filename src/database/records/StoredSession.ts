import { number, optionalFlag, optionalText } from "@/database/schema/columns";
import { defineModel, type RowOf } from "@/database/schema/Model";
import { TableName } from "@/database/schema/TableName";

const columns = {
  /** Incremented at every sign-in and sign-out. Writes with another number are refused. */
  number,
  is_ended: optionalFlag,
  /** The user has signed out, and the rows are about to be erased. If the app is killed before, the next start does it. */
  is_ending: optionalFlag,
  uid: optionalText(),
  is_anonymous: optionalFlag,
  sealed_token: optionalText(),
  sealed_refresh_token: optionalText(),
  salt: optionalText(),
  /** Set while another device has yet to approve the sign-in: the user id that the approval will contain. */
  awaited_login_request: optionalText(),
};

/** Who is signed in; every other copy follows this row. It does not exist until the first sign-in or sign-out. */
export interface StoredSession extends RowOf<typeof columns> {}

export const SESSION_ROW_ID = "now";

export const SessionModel = defineModel<StoredSession>(TableName.session, columns);
