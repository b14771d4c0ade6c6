import type { BoardCategoryPatch } from "@/database/records/BoardCategory";
import type { BoardPostPatch } from "@/database/records/BoardPost";
import { command, forList, forRecord, type OfGroup } from "./chatClient";

interface ById {
  id: string;
}

interface CommentText {
  content: { content: string };
  tag_user_ids?: readonly string[];
}

/** `id` is the comment's, `event_id` that of its post. */
interface OfComment extends ById {
  event_id: string;
}

type NewComment = ById & CommentText & { quote_id?: string; comment_reply_id?: string };
type CategoryOrder = OfGroup & { categories: readonly (ById & { position: number })[] };

/** The service calls a board's post an event. */
export const boardOperations = {
  fetchEventList: forRecord<
    OfGroup & { category_id?: string; countries?: readonly string[] },
    { events?: BoardPostPatch[] }
  >("event/list"),
  fetchEventDetail: forRecord<ById & { source: "IN_GROUP" | "SHARE_LINK" }, BoardPostPatch>("event/detail", "id"),
  createEvent: forRecord<Omit<BoardPostPatch, "id">, BoardPostPatch>("event/create", "id"),
  updateEvent: forRecord<BoardPostPatch, BoardPostPatch>("event/update", "id"),
  deleteEvent: command<ById & { groupId: string }>("event/delete"),
  likeEvent: forRecord<ById, BoardPostPatch>("event/like", "id"),
  unlikeEvent: forRecord<ById, BoardPostPatch>("event/unlike", "id"),
  seenEvent: forRecord<ById, BoardPostPatch>("event/seen", "id"),

  createCommentEvent: forRecord<NewComment, BoardPostPatch>("event/create-comment", "id"),
  updateCommentEvent: forRecord<OfComment & CommentText, BoardPostPatch>("event/update-comment", "id"),
  deleteCommentEvent: forRecord<OfComment, BoardPostPatch>("event/delete-comment", "id"),

  fetchEventCategories: forRecord<OfGroup, { categories?: BoardCategoryPatch[] }>("event/category/list"),
  createCategory: forRecord<Omit<BoardCategoryPatch, "id">, BoardCategoryPatch>("event/category/create", "id"),
  updateCategory: forRecord<BoardCategoryPatch, BoardCategoryPatch>("event/category/update", "id"),
  deleteCategory: command<ById>("event/category/delete"),
  updatePositionCategory: forList<CategoryOrder, BoardCategoryPatch>("event/category/change-position"),
};
