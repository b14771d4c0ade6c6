import {
  list,
  millis,
  number,
  object,
  optionalFlag,
  optionalNumber,
  optionalText,
  text,
} from "@/database/schema/columns";
import { defineModel, type PatchOf, type RowOf } from "@/database/schema/Model";
import { TableName } from "@/database/schema/TableName";
import type { BoardCategoryPatch } from "./BoardCategory";
import type { UserPatch } from "./User";

export enum EventStatus {
  DELETED = "DELETED",
  ACTIVE = "ACTIVE",
  HIDE = "HIDE",
}

const columns = {
  title: text(),
  status: optionalText<EventStatus>(),
  creator: object<Partial<UserPatch>>(),
  avatar: list(),
  group_id: optionalText(),
  category_id: optionalText(),
  channel_id: optionalText(),
  creator_id: optionalText(),
  search_origin_event: optionalText(),
  type: optionalText(),
  transaction_status: optionalText(),
  share_link: optionalText(),
  job_type: optionalText(),
  salary_range: optionalText(),
  content: object(),
  content_list: object(),
  comments: object(),
  likes: object(),
  group: object(),
  price: object(),
  areas: object(),
  advertise: object(),
  is_active: optionalFlag,
  is_pinned: optionalFlag,
  is_liked: optionalFlag,
  allow_comment: optionalFlag,
  allow_chat_cs: optionalFlag,
  can_join_group: optionalFlag,
  has_applied_cv: optionalFlag,
  like_count: optionalNumber,
  comment_count: optionalNumber,
  number_index: optionalNumber,
  total_views: number,
  remaining_duration: number,
  expiration_days: number,
  created_at: millis,
  updated_at: millis,
};

/** A post on a group's board. The service calls posts events. */
export interface BoardPost extends RowOf<typeof columns> {}

export interface BoardPostPatch extends PatchOf<typeof columns> {
  category?: BoardCategoryPatch | null;
}

export const EventModel = defineModel<BoardPost>(TableName.events, columns, ["group_id", "category_id"]);
