import { number, optionalFlag, optionalText } from "@/database/schema/columns";
import { defineModel, type RowOf } from "@/database/schema/Model";
import { TableName } from "@/database/schema/TableName";

const columns = {
  /** Raised by every sign-in and sign-out. A write passes the gate only with this number. */
  number,
  is_ended: optionalFlag,
  uid: optionalText(),
  is_anonymous: optionalFlag,
  sealed_token: optionalText(),
  sealed_refresh_token: optionalText(),
  salt: optionalText(),
  /** While another device has yet to approve the sign-in: the user whom the approval will name. */
  awaited_login_request: optionalText(),
};

/** The truth about who is signed in. There is no row until somebody signs in or out for the first time. */
export interface StoredSession extends RowOf<typeof columns> {}

export const SESSION_ROW_ID = "now";

export const SessionModel = defineModel<StoredSession>(TableName.session, columns);
