/** How the app finds its own new post or comment on the board when the service's answer was lost. */
import { isDeepEqual } from "@/database/observation/isDeepEqual";
import type { BoardComment } from "@/database/records/BoardComment";
import { type BoardPostPatch, EventModel, type PostBlock } from "@/database/records/BoardPost";
import { getEvent, getUnlistedEventIds } from "@/database/repositories/boards";
import { isMyUid } from "@/foundation/storage/session";
import { ChatService } from "@/services/api/ChatService";
import { type NewComment, type PostRequest, PostSource } from "@/services/api/chat/boardOperations";
import { type CreatedEntry, type Creation, isSameText } from "@/services/requests/createOnce";

/**
 * A block without content counts as empty text, so a missing content equals "" or blanks.
 */
const textOf = ({ content }: PostBlock) => (content ?? "").trim();

/**
 * Recognises a post by its creator, title and block texts. Number and order of the blocks count,
 * but nothing else in them does.
 */
export const postCreation: Creation<PostRequest, BoardPostPatch> = {
  send: ChatService.createEvent,
  // With an empty list no stored post counts as listed, so this gives the ids of all the group's
  // stored posts.
  knownIds: ({ group_id = "" }) => getUnlistedEventIds([], group_id),
  look: async ({ group_id = "" }) => (await ChatService.fetchEventList({ group_id })).events ?? [],
  isFrom(post, { title, content_list = [] }) {
    const row = EventModel.toRow(post);
    return (
      isMyUid(row.creator_id ?? row.creator.id) &&
      isSameText(row.title, title) &&
      isDeepEqual(row.content_list.map(textOf), content_list.map(textOf))
    );
  },
};

/** The service answers with the whole post, in which the new comment has to be found. */
interface SentComment extends CreatedEntry {
  /**
   * Missing only when `send` could not find the comment in the answer.
   */
  comment?: BoardComment;
  post: BoardPostPatch;
}

/**
 * Puts replies right after their comment, so A with replies A1 and A2, followed by B, gives A, A1,
 * A2, B. Each entry carries the whole post, because `commentEvent` stores the comments from there.
 */
const listComments = (post: BoardPostPatch): SentComment[] =>
  EventModel.toRow(post)
    .comments.flatMap((comment) => [comment, ...(comment.replies ?? [])])
    .map((comment) => ({ id: comment.id, comment, post }));

/**
 * The quoted id must match too, or the same text written under another comment would be taken for
 * this one.
 */
function isFromRequest({ comment }: SentComment, { content, quote_id }: NewComment): boolean {
  const text = comment?.content?.content;
  const isSame = typeof text === "string" && isSameText(text, content.content);
  return isSame && isMyUid(comment?.creator?.id) && comment?.quote_id === quote_id;
}

/**
 * If several comments match, `send` takes the last in the list. If none does, it still returns the
 * post under the post's own id, since the service has accepted the request.
 */
export const commentCreation: Creation<NewComment, SentComment> = {
  async send(request) {
    const post = await ChatService.createCommentEvent(request);
    return listComments(post).findLast((sent) => isFromRequest(sent, request)) ?? { id: post.id, post };
  },
  // A post that is not stored has no known comments.
  async knownIds({ id }) {
    const post = await getEvent(id);
    return post ? listComments(post).map((sent) => sent.id) : [];
  },
  look: async ({ id }) => listComments(await ChatService.fetchEventDetail({ id, source: PostSource.IN_GROUP })),
  isFrom: isFromRequest,
};
