import type { BoardCategoryPatch } from "@/database/records/BoardCategory";
import type { BoardPostPatch } from "@/database/records/BoardPost";
import { type OfGroup, operation } from "./chatClient";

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
  fetchEventList: operation<
    OfGroup & { category_id?: string; countries?: readonly string[] },
    { events?: BoardPostPatch[] }
  >("event/list"),
  fetchEventDetail: operation<ById & { source: "IN_GROUP" | "SHARE_LINK" }, BoardPostPatch>("event/detail"),
  createEvent: operation<Omit<BoardPostPatch, "id">, BoardPostPatch>("event/create"),
  updateEvent: operation<BoardPostPatch, BoardPostPatch>("event/update"),
  deleteEvent: operation<ById & { groupId: string }>("event/delete"),
  likeEvent: operation<ById, BoardPostPatch>("event/like"),
  unlikeEvent: operation<ById, BoardPostPatch>("event/unlike"),
  seenEvent: operation<ById, BoardPostPatch>("event/seen"),

  createCommentEvent: operation<NewComment, BoardPostPatch>("event/create-comment"),
  updateCommentEvent: operation<OfComment & CommentText, BoardPostPatch>("event/update-comment"),
  deleteCommentEvent: operation<OfComment, BoardPostPatch>("event/delete-comment"),

  fetchEventCategories: operation<OfGroup, { categories?: BoardCategoryPatch[] }>("event/category/list"),
  createCategory: operation<Omit<BoardCategoryPatch, "id">, BoardCategoryPatch>("event/category/create"),
  updateCategory: operation<BoardCategoryPatch, BoardCategoryPatch>("event/category/update"),
  deleteCategory: operation<ById>("event/category/delete"),
  updatePositionCategory: operation<CategoryOrder, BoardCategoryPatch[]>("event/category/change-position"),
};
