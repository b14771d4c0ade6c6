import {
  date,
  derivedKey,
  type Fields,
  list,
  number,
  type OpaqueRecord,
  object,
  optionalDate,
  optionalFlag,
  optionalNumber,
  optionalText,
} from "@/database/schema/columns";
import { defineModel, type PatchOf, type RowOf } from "@/database/schema/Model";
import { shapedObject } from "@/database/schema/shapedColumns";
import { TableName } from "@/database/schema/TableName";
import { CONTENT_SHAPE } from "./contentColumn";
import type { GroupFolder } from "./GroupFolder";
import type { GroupMemberPatch } from "./GroupMember";
import type { GroupRolePatch } from "./GroupRole";
import type { GroupStatus } from "./GroupStatus";
import type { GroupType } from "./GroupType";
import type { MemberRole } from "./MemberRole";
import type { MessagePatch } from "./Message";
import type { OpenChatInfo, OpenChatSettings } from "./OpenChat";
import type { PlannerItemPatch } from "./PlannerItem";

/** Times are HH:mm. */
export interface WorkingTime {
  start_time?: string;
  end_time?: string;
  /** Start and end in the user's time zone. */
  display_start_time?: string;
  display_end_time?: string;
  /** Weekdays, counted from 0 for Monday. */
  days_of_week?: readonly number[];
  /** The offset of the country's time zone, in hours. */
  tz?: number;
  country_code?: string;
}

export interface TranslateSetting {
  apply_translate_message?: boolean;
  apply_translate_sent_message?: boolean;
  apply_translate_received_message?: boolean;
}

export interface GroupSettings extends OpenChatSettings {
  /** When missing or 0, notifications are on. */
  mute_until?: number | string | null;
  translate_setting?: TranslateSetting;
  /** Whether the board has a list with the posts of all categories. */
  is_show_all_category?: boolean;
  has_check_working_time?: boolean;
  working_times?: readonly WorkingTime[];
}

interface GroupData {
  group_folder?: Partial<GroupFolder>;
  calendar_event?: Partial<PlannerItemPatch>;
}

interface GroupInfo extends OpenChatInfo, OpaqueRecord {
  share_link?: string;
}

const sortTimeOf = (row: Fields) =>
  optionalDate.coerce(row.date_sort, row)?.getTime() ?? date.coerce(row.updated_at, row).getTime();

const columns = {
  group_type: optionalText<GroupType>(),
  /** Only in a support chat: the id of its folder. */
  parent_id: optionalText(),
  name: optionalText(),
  /** The service's name for the group, or else one made from its members. */
  display_name: optionalText(),
  /** The name that the signed-in user has given the group. */
  group_nickname: optionalText(),
  search_origin_group: optionalText(),
  avatar: optionalText(),
  cover: optionalText(),
  status: optionalText<GroupStatus>(),
  settings: shapedObject<GroupSettings>({
    mute_until: "scalar",
    password: "never",
    working_times: [{ start_time: "text", end_time: "text", display_start_time: "text", display_end_time: "text" }],
  }),
  data: object<GroupData>(),
  info: shapedObject<GroupInfo>({
    country: "text",
    max_member: "number",
    topic: "text",
    sub_topic: "text",
    description: "text",
    share_link: "text",
  }),

  /** At most four members. The others are only in their own table, because this row is written for every message. */
  avatar_members: list<GroupMemberPatch>(),
  total_members: optionalNumber,
  /** The signed-in user's role. */
  role: optionalText<MemberRole | "">(),
  group_role: object<Partial<GroupRolePatch>>(),

  latest_message: shapedObject<Partial<MessagePatch>>({ type: "text", message_id: "number", content: CONTENT_SHAPE }),
  current_message_id: optionalNumber,
  latest_seen: optionalNumber,
  latest_received: optionalNumber,
  /**
   * Whether the messages have been fetched from the beginning since this row was created. Otherwise the fetch cursor is
   * ignored, because a crash can bring back the cursor of a group that was left.
   */
  has_history: optionalFlag,
  unseen_announcements: optionalNumber,
  total_announcements: optionalNumber,

  created_at: date,
  updated_at: date,
  /** When the newest message was delivered. */
  date_sort: optionalText(),
  /** `date_sort` or, without one, `updated_at`, in milliseconds. */
  sort_time: derivedKey(sortTimeOf),
  /** The pinned position in the chat list; -1 when the group is not pinned. */
  pinned: optionalNumber,
  pin_position: derivedKey((row) => number.coerce(row.pinned, row)),

  /** Only in a support chat: whether the user is on the folder's staff, and not the customer. */
  is_staff: optionalFlag,
  is_hidden: optionalFlag,
  is_lock: optionalFlag,
  is_default: optionalFlag,
  is_offline: optionalFlag,
  can_chat: optionalFlag,
  pinned_message_id: optionalNumber,
  message_count: optionalNumber,
  message_draft: object(),
  distance: shapedObject<{ distanceKm?: number }>({ distanceKm: "number" }),
  shopping_mall: object(),
};

/** A chat of any kind. */
export interface Group extends RowOf<typeof columns> {}

export interface GroupPatch extends PatchOf<typeof columns> {
  /** Stored as rows of their own, which `useGroupMembers` reads. */
  members?: readonly GroupMemberPatch[] | null;
}

export const GroupModel = defineModel<Group>(TableName.groups, columns, ["sort_time", "pin_position"]);
