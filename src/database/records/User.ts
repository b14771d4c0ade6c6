import { optionalFlag, optionalText } from "@/database/schema/columns";
import { defineModel, type PatchOf, type RowOf } from "@/database/schema/Model";
import { TableName } from "@/database/schema/TableName";
import type { AccountKind } from "@/formats/AccountKind";
import type { ClientKind } from "@/formats/ClientKind";

const columns = {
  /** The account's id. It reveals who is behind an anonymous profile, so only compare it, and never show or send it. */
  original_id: optionalText(),
  profile_id: optionalText(),
  name: optionalText(),
  /** The name that the signed-in user gave this person. */
  nick_name: optionalText(),
  contact_name: optionalText(),
  phone: optionalText(),
  avatar: optionalText(),
  acc_type: optionalText<AccountKind>(),
  role: optionalText(),
  target_language: optionalText(),
  country: optionalText(),
  /** False for an anonymous profile in an open chat. */
  is_default: optionalFlag,
};

/** A person as chats show them. `id` is the shown id: that of the anonymous profile, if there is one. */
export interface User extends RowOf<typeof columns> {}

export interface UserPatch extends PatchOf<typeof columns> {
  action_from?: ClientKind;
}

export const UserModel = defineModel<User>(TableName.users, columns);
