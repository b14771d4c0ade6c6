/*
 * Defines how a person is stored as the signed-in user sees them. The `columns` table is the
 * single source: the row type, the patch type and the model are all derived from it, so a column
 * added or retyped there changes all three. The interfaces before it give types to the object and
 * list columns. The joined `user` stays outside the table, because it comes from the table of
 * users.
 */
import {
  date,
  list,
  type OpaqueRecord,
  object,
  optionalFlag,
  optionalNumber,
  optionalText,
  text,
} from "@/database/schema/columns";
import { defineModel, type PatchOf, type RowOf } from "@/database/schema/Model";
import { TableName } from "@/database/schema/TableName";
import type { ProfileType } from "./ProfileType";
import type { User, UserPatch } from "./User";

export interface Friendship {
  /**
   * Null is allowed as well as a missing field, so readers have to handle both.
   */
  nickname?: string | null;
  /** The kinds of relationship, joined by "_". */
  relationship?: string | null;
  /**
   * A text, unlike the row's own `updated_at`, which is a date column.
   */
  created_at?: string;
}

/**
 * Used for the home and work addresses and for each entry of `frequently_visited_addresses`.
 */
export interface Place extends OpaqueRecord {
  name?: string;
}

export interface ProfileSettings extends OpaqueRecord {
  enable_translation_support?: boolean;
  enable_location_tracking?: boolean;
}

const columns = {
  user_id: text(),
  /** Empty or null without a relation. */
  type: optionalText<ProfileType | "">(),
  friendship: object<Friendship>(),
  search_name: optionalText(),
  /** The person's heading in alphabetical lists. */
  first_character: optionalText(),
  /** A `Gender`. */
  gender: optionalNumber,
  /** YYYY-MM-DD. */
  birthday: optionalText(),
  updated_at: date,
  settings: object<ProfileSettings>(),
  address: object<Place>(),
  working_address: object<Place>(),
  frequently_visited_addresses: list<Place>(),
  phone: optionalText(),
  email: optionalText(),
  country: optionalText(),
  target_language: optionalText(),
  group_id: optionalText(),
  role: optionalText(),
  refer_code: optionalText(),
  referral_link: optionalText(),
  bank_account_number: optionalText(),
  bank_name: optionalText(),
  account_holder: optionalText(),
  profile_message_privacy: optionalText(),
  is_active: optionalFlag,
  is_following: optionalFlag,
  is_followee: optionalFlag,
  has_set_pincode: optionalFlag,
  mutual_friends: optionalNumber,
  total_followee: optionalNumber,
  total_follower: optionalNumber,
  total_business_cards: optionalNumber,
  location: object(),
  mutual_friends_data: object(),
  referral_user: object(),
  profile_status_overview: object(),
  shopping_mall: object(),
};

/** A person as the signed-in user sees them. */
export interface Profile extends RowOf<typeof columns> {
  /** Added by observations from the table of users. */
  readonly user?: User;
}

/**
 * The two fields added here are not columns. `dynamic_link` is missing from `Profile` too, so code
 * that needs it must take it from the patch.
 */
export interface ProfilePatch extends PatchOf<typeof columns> {
  user?: UserPatch | null;
  dynamic_link?: string;
}

/**
 * Rows are indexed by `user_id` and by `type`, so renaming either column means changing this list
 * as well.
 */
export const ProfileModel = defineModel<Profile>(TableName.profiles, columns, ["user_id", "type"]);
