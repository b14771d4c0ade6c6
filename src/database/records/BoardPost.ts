/*
 * Describes how a board post is stored, with its blocks, comments and likes inside the same row.
 * The row type, the patch type and the model are all derived from one column list, and the shapes
 * given there describe the nested data. Because comments and likes have no rows of their own here,
 * a change to one of them is a change to the post's row, which `observePost` watches by id.
 */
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
import { shapedList, shapedObject } from "@/database/schema/shapedColumns";
import { TableName } from "@/database/schema/TableName";
import type { BoardCategoryPatch } from "./BoardCategory";
import { AUTHOR_SHAPE, type BoardComment, COMMENT_SHAPE } from "./BoardComment";
import { FILE_SHAPE, LINK_SHAPE, NESTED_GROUP_SHAPE } from "./contentColumn";
import type { GroupType } from "./GroupType";
import type { LinkPreview, MessageFile } from "./MessageContent";
import type { UserPatch } from "./User";

export enum EventStatus {
  DELETED = "DELETED",
  ACTIVE = "ACTIVE",
  HIDE = "HIDE",
}

/** A text with the picture or video below it. */
export interface PostBlock {
  content?: string;
  image?: MessageFile | null;
  webContent?: LinkPreview | null;
}

/**
 * The value of the single `content` column, in which one text comes with lists of files.
 * `content_list` differs in that each of its blocks pairs a text with its own picture or link
 * preview.
 */
interface PostContent {
  content?: string;
  images?: readonly MessageFile[];
  attachment_files?: readonly MessageFile[];
}

const columns = {
  title: text(),
  status: optionalText<EventStatus>(),
  /** As the service sends it. Like `likes`, it contains the account, so it must not be shown for anonymous members. */
  creator: shapedObject<Partial<UserPatch>>(AUTHOR_SHAPE),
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
  content: shapedObject<PostContent>({ content: "text", images: [FILE_SHAPE], attachment_files: [FILE_SHAPE] }),
  content_list: shapedList<PostBlock>({ content: "text", image: FILE_SHAPE, webContent: LINK_SHAPE }),
  comments: shapedList<BoardComment>(COMMENT_SHAPE),
  likes: shapedList<Partial<UserPatch>>(AUTHOR_SHAPE),
  group: shapedObject<{ group_type?: GroupType }>(NESTED_GROUP_SHAPE),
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

/** A post on a group's board. The service calls it an event. */
export interface BoardPost extends RowOf<typeof columns> {}

/**
 * A patch can bring the whole category along with the post. `category` is not among the columns,
 * so it is no part of a `BoardPost`, which refers to its category by `category_id`.
 */
export interface BoardPostPatch extends PatchOf<typeof columns> {
  category?: BoardCategoryPatch | null;
}

/**
 * The compound index sorts by group first and by creation time within a group, so one group's
 * posts can be read in time order, or limited to a time range, without sorting them afterwards.
 */
export const EventModel = defineModel<BoardPost>(TableName.events, columns, [
  "group_id",
  "category_id",
  "[group_id+created_at]",
]);
