/*
 * Answers small questions about posts and comments from the arguments alone, without a request or
 * a database read: who may pin, which pictures a post has, and how counts and comment actions are
 * worded. A missing group, post or count is accepted and gives a plain result instead of an error.
 */
import type { BoardCategory } from "@/database/records/BoardCategory";
import type { BoardPost } from "@/database/records/BoardPost";
import type { Group } from "@/database/records/Group";
import { MemberRole } from "@/database/records/MemberRole";
import type { MessageFile } from "@/database/records/MessageContent";
import { formatBadgeCount } from "@/formats/numbers";
import { type TextKey, translator } from "@/locales/translator";

/** A post with the additional data for screens. */
export interface PlainPost extends BoardPost {
  /** Missing if the category is not stored. */
  readonly category?: BoardCategory;
}

const PINNING_ROLES: readonly Group["role"][] = [MemberRole.OWNER, MemberRole.ADMIN, MemberRole.GENERAL_STAFF];

/**
 * A missing group or role becomes null, which is not in the list, so the answer is false.
 */
export const canPinBoardPost = (group: Pick<Group, "role"> | undefined): boolean =>
  PINNING_ROLES.includes(group?.role ?? null);

/**
 * Pictures of the blocks come first, in block order, then those of `content`. Blocks without a
 * picture add nothing, and duplicates stay.
 */
export const getPostImages = (post: BoardPost | undefined): MessageFile[] =>
  post ? [...post.content_list.flatMap((block) => block.image ?? []), ...(post.content.images ?? [])] : [];

export const formatPostCount = (count: number | null | undefined): string => formatBadgeCount(count ?? 0, 99);

export enum CommentAction {
  REPLY = "REPLY",
  COPY = "COPY",
  EDIT = "EDIT",
  DELETE = "DELETE",
}

const COMMENT_ACTION_LABELS: Record<CommentAction, TextKey> = {
  REPLY: "title_comment_announcement_action_reply",
  COPY: "title_comment_announcement_action_copy",
  EDIT: "title_comment_announcement_action_edit",
  DELETE: "title_comment_announcement_action_delete",
};

export const getCommentActionLabel = (action: CommentAction): string => translator.t(COMMENT_ACTION_LABELS[action]);
