import { optionalFlag, optionalText } from "@/database/schema/columns";
import { defineModel, type PatchOf, type RowOf } from "@/database/schema/Model";
import { TableName } from "@/database/schema/TableName";
import type { AccountKind } from "@/formats/AccountKind";
import type { ClientKind } from "@/formats/ClientKind";

const columns = {
  /** The real account. In an open chat it tells who stands behind a profile: compare it, never show or pass it on. */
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

/** A person as chats show them. `id` is the id that is shown: the profile's where a member has one. */
export interface User extends RowOf<typeof columns> {}

export interface UserPatch extends PatchOf<typeof columns> {
  action_from?: ClientKind;
}

export const UserModel = defineModel<User>(TableName.users, columns);
