/** Posts and categories as one member sees them on the wire. People are named by their accounts, even anonymous ones. */
import type { Chat, Member } from "@local/service/chat/Chat";
import type { ServiceState } from "@local/service/ServiceState";
import { findPerson, toUser } from "@local/service/social/Person";
import { type Category, type Comment, type Post, permissionOf } from "./Board";

/**
 * The permission depends on the viewer, so it is worked out for each answer and not stored with
 * the category.
 */
export const toCategory = (chat: Chat, category: Category, viewer: Member) => ({
  ...category,
  user_permission: permissionOf(chat, category, viewer),
});

/**
 * The like state and the category's permission are the viewer's own; the counts are the same for
 * all. `comment_count` includes replies: two comments with three replies give 5.
 */
export function toPost(state: ServiceState, chat: Chat, post: Post, viewer: Member) {
  // The sets are taken out because JSON would turn them into empty objects. What remains in
  // `fields` is sent unchanged.
  const { likerIds, viewerIds, comments, category, ...fields } = post;
  const userOf = (id: string) => toUser(findPerson(state, id));
  const toComment = ({ creatorId, ...comment }: Comment) => ({ ...comment, creator: userOf(creatorId) });
  // `under(undefined)` gives the comments that start a thread, and `under(id)` the replies to one
  // of them, both in stored order.
  const under = (quoteId: string | undefined) => comments.filter((comment) => comment.quote_id === quoteId);
  return {
    ...fields,
    category: toCategory(chat, category, viewer),
    creator: userOf(post.creator_id),
    group: { id: chat.id, name: chat.name, group_type: chat.type },
    share_link: `https://quillet.example/posts/${post.id}`,
    is_liked: likerIds.has(viewer.userId),
    like_count: likerIds.size,
    likes: [...likerIds].map(userOf),
    total_views: viewerIds.size,
    comment_count: comments.length,
    comments: under(undefined).map((comment) => ({ ...toComment(comment), replies: under(comment.id).map(toComment) })),
  };
}
