/*
 * Sends the requests for a group's board: its posts, their comments and likes, and its categories.
 * Creating, changing or deleting a comment answers with a patch of the post, not with the comment,
 * so callers update their copy of the post from it. Likes and the seen mark answer in the same
 * way. The lists of posts and categories go through `inShape`.
 */
import type { BoardCategoryPatch } from "@/database/records/BoardCategory";
import type { BoardPostPatch, PostBlock } from "@/database/records/BoardPost";
import type { GroupPatch } from "@/database/records/Group";
import type { MessageFile } from "@/database/records/MessageContent";
import { inShape } from "@/services/http/neededData";
import { command, forList, forRecord, type OfGroup } from "./chatClient";

interface ById {
  id: string;
}

/**
 * `fetchEventDetail` requires one of these next to the post's id. The texts on the right are what
 * is sent, so they cannot be changed here alone.
 */
export enum PostSource {
  SHARE_LINK = "SHARE_LINK",
  IN_GROUP = "IN_GROUP",
}

/** A post as it is sent. In the answer, its files are under `content`. */
export interface PostRequest {
  /**
   * May be absent for a new post; `updateEvent` joins this type with `ById`, which makes the id
   * required there.
   */
  id?: string;
  group_id?: string;
  title?: string;
  category_id?: string;
  /**
   * Each block can carry its own `images`, apart from the `images` of the post itself.
   */
  content_list?: readonly (PostBlock & { images?: readonly MessageFile[] })[];
  images?: readonly MessageFile[];
  attachment_files?: readonly MessageFile[];
  is_pinned?: boolean;
  allow_comment?: boolean;
  allow_chat_cs?: boolean;
  /** The post's text, which is also sent when only the pin is changed. */
  content?: string;
}

export interface CommentText {
  /**
   * The text is nested, so "Hi" is sent as { content: { content: "Hi" } }.
   */
  content: { content: string };
  tag_user_ids?: readonly string[];
}

/** `id` is the comment's, `event_id` that of its post. */
export interface OfComment extends ById {
  event_id: string;
}

/**
 * A comment that is still to be created has no id, so `id` is the post's here and there is no
 * `event_id`.
 */
export type NewComment = ById & CommentText & { quote_id?: string; comment_reply_id?: string };
/**
 * Each entry states its place by `position`: to swap a at 1 and b at 2, send a with 2 and b with
 * 1.
 */
export type CategoryOrder = OfGroup & { categories: readonly (ById & { position: number })[] };

/**
 * The list request has it inside `categories`, the reordering as a bare list, because that answer
 * is an array.
 */
const CATEGORY = { id: "text!", title: "text" } as const;

/** The service calls a board's post an event. */
export const boardOperations = {
  fetchEventList: inShape(
    { events: [{ id: "text!" }] },
    forRecord<OfGroup & { category_id?: string; countries?: readonly string[] }, { events?: BoardPostPatch[] }>(
      "event/list",
    ),
  ),
  fetchEventDetail: forRecord<ById & { source: PostSource }, BoardPostPatch>("event/detail", "id"),
  createEvent: forRecord<PostRequest, BoardPostPatch>("event/create", "id"),
  updateEvent: forRecord<ById & PostRequest, BoardPostPatch>("event/update", "id"),
  deleteEvent: command<ById & { groupId: string }>("event/delete"),
  likeEvent: forRecord<ById, BoardPostPatch>("event/like", "id"),
  unlikeEvent: forRecord<ById, BoardPostPatch>("event/unlike", "id"),
  seenEvent: forRecord<ById, BoardPostPatch>("event/seen", "id"),
  /** Also allowed for people outside the group, if the post has `can_join_group`. */
  joinGroup: forRecord<OfGroup, GroupPatch>("member/join", "id"),

  createCommentEvent: forRecord<NewComment, BoardPostPatch>("event/create-comment", "id"),
  updateCommentEvent: forRecord<OfComment & CommentText, BoardPostPatch>("event/update-comment", "id"),
  deleteCommentEvent: forRecord<OfComment, BoardPostPatch>("event/delete-comment", "id"),

  fetchEventCategories: inShape(
    { categories: [CATEGORY] },
    forRecord<OfGroup, { categories?: BoardCategoryPatch[] }>("event/category/list"),
  ),
  createCategory: forRecord<Omit<BoardCategoryPatch, "id">, BoardCategoryPatch>("event/category/create", "id"),
  updateCategory: forRecord<BoardCategoryPatch, BoardCategoryPatch>("event/category/update", "id"),
  deleteCategory: command<ById>("event/category/delete"),
  updatePositionCategory: inShape(
    [CATEGORY],
    forList<CategoryOrder, BoardCategoryPatch>("event/category/change-position"),
  ),
};
