/*
 * Derives what can be shown of a comment and done with it from its record: the readable text, the
 * author and the list of actions. Nothing is stored here; callers pass in the authors and the
 * right to reply.
 */
import { CommentAction } from "@/boards/posts/postRules";
import type { Authors } from "@/boards/posts/useAuthors";
import type { MentioningText } from "@/chat";
import { type BoardComment, CommentType } from "@/database/records/BoardComment";
import type { User } from "@/database/records/User";
import { isMyUid } from "@/foundation/storage/session";
import { replaceMentionIdsByNames } from "./commentText";

/**
 * Typed as unknown so that a comment_type of any kind can be looked up. One that is missing is not
 * found here and counts as text.
 */
const CARD_TYPES: readonly unknown[] = [CommentType.ADDRESS, CommentType.BANK_ACCOUNT, CommentType.BUSINESS_CARD];

export const isCard = ({ comment_type }: BoardComment): boolean => CARD_TYPES.includes(comment_type);

export const isMyComment = ({ creator }: BoardComment): boolean => isMyUid(creator?.id);

const getCommentText = ({ content }: BoardComment): string =>
  typeof content?.content === "string" ? content.content : "";

export const findCommentAuthor = ({ creator }: BoardComment, authors: Authors) =>
  authors.findUser(creator?.id, creator);

export function getCommentActions(comment: BoardComment, canReply: boolean): CommentAction[] {
  const isText = !isCard(comment);
  const isMine = isMyComment(comment);
  // A card of one's own gives at most REPLY and DELETE, since COPY and EDIT need isText.
  return [
    canReply && CommentAction.REPLY,
    isText && CommentAction.COPY,
    isText && isMine && CommentAction.EDIT,
    isMine && CommentAction.DELETE,
  ].filter((action) => action !== false);
}

/**
 * A mention may contain the id of an anonymous profile or of its account. In both cases, the profile's name is shown.
 */
export const readComment = (
  comment: BoardComment,
  authors: Authors,
  nameOf: (user: User) => string | null,
): MentioningText =>
  replaceMentionIdsByNames(getCommentText(comment), comment.tag_user_ids ?? [], (id) => {
    // The comparison with member_id runs only if findMember finds nothing. An undefined result
    // makes the caller show the id itself.
    const user = (authors.findMember(id) ?? authors.members.find(({ member_id }) => member_id === id))?.user;
    return (user && nameOf(user)) ?? undefined;
  });
