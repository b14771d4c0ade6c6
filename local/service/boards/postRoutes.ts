/** Posts, their likes and their comments. None of their changes is pushed. */
import { addHistory } from "@local/service/chat/announcements";
import { addMember, type Chat, findChat, findMembership, isActive, type Member } from "@local/service/chat/Chat";
import { namedChat } from "@local/service/chat/namedInCall";
import { toGroup } from "@local/service/chat/records";
import { Fields } from "@local/service/http/Fields";
import { Refusal } from "@local/service/http/Refusal";
import type { Call, Routes } from "@local/service/http/Route";
import { findPerson } from "@local/service/social/Person";
import { addComment, addPost, type Comment, deletePost, type Post, permissionOf, postsOf } from "./Board";
import { findCategory, givenTitle } from "./categoryRoutes";
import { toPost } from "./records";

/** The service keeps no language for an account, so it is derived from the country. */
const LANGUAGES: Record<string, string> = { KR: "ko", VN: "vi", CN: "cn", JP: "jp" };

/**
 * The post leads to its chat, so the request need not name the chat. Membership is checked before
 * the category's permission, and "READ_ONLY" access is not enough of a distinction here: only
 * "NO_PERMISSION" is refused. Deleted posts are returned too; the callers decide what to do with
 * them.
 */
function namedPost({ state, body, me }: Call, field = "id") {
  const post = state.posts.get(body.text(field));
  if (!post) throw new Refusal(404, "This post does not exist.");
  const { chat, member } = findMembership(state, post.group_id, me.id);
  if (permissionOf(chat, post.category, member) === "NO_PERMISSION") {
    throw new Refusal(403, "You have no rights in this category.");
  }
  return { post, chat, member };
}

type NamedPost = ReturnType<typeof namedPost>;

/** Makes a route that changes a post and sends it back. */
const onPost = (change: (call: Call, named: NamedPost) => unknown, field?: string) => (call: Call) => {
  // An undefined `field` makes the default "id" of `namedPost` apply. Routes about a single
  // comment pass "event_id", because there "id" names the comment.
  const named = namedPost(call, field);
  // The status is checked before the change and not after it, so "event/delete" can still answer
  // with the post it has just deleted.
  if (named.post.status === "DELETED") throw new Refusal(404, "This post has been deleted.");
  change(call, named);
  return toPost(call.state, named.chat, named.post, named.member);
};

/**
 * Reads a whole post for both creating and editing. The caller needs "READ_AND_WRITE" in the
 * category that the request names, which for an edit may differ from the post's present one.
 */
function readPost({ state, body }: Call, chat: Chat, member: Member) {
  const category = findCategory(state, body.text("category_id"), chat.id);
  if (permissionOf(chat, category, member) !== "READ_AND_WRITE") {
    throw new Refusal(403, "You cannot write in this category.");
  }
  const listOf = (name: string) => body.records(name).map((entry) => entry.all());
  return {
    category,
    title: givenTitle(body),
    content_list: listOf("content_list"),
    content: { images: listOf("images"), attachment_files: listOf("attachment_files") },
    is_pinned: body.flag("is_pinned"),
    allow_comment: body.flag("allow_comment"),
    allow_chat_cs: body.flag("allow_chat_cs"),
  };
}

function readComment({ body }: Call, post: Post) {
  if (!post.allow_comment) throw new Refusal(403, "This post takes no comments.");
  // The text is nested: `{ content: { content: "Hello" } }` holds "Hello". It is stored in the
  // same shape.
  const content = new Fields(body.record("content")).text("content");
  if (!content.trim()) throw new Refusal(400, "A comment must not be blank.");
  return { content: { content }, tag_user_ids: body.texts("tag_user_ids") };
}

/**
 * Searches this post alone, so the id of a comment under another post gives a 404.
 */
function findComment(post: Post, id: string): Comment {
  const comment = post.comments.find((each) => each.id === id);
  if (!comment) throw new Refusal(404, "This comment does not exist.");
  return comment;
}

/**
 * The check for `allow_comment` is needed here as well, because deleting a comment does not go
 * through `readComment`. Once a post stops taking comments, even their authors cannot remove them.
 */
function ownComment({ body, me }: Call, post: Post): Comment {
  if (!post.allow_comment) throw new Refusal(403, "This post takes no comments.");
  const comment = findComment(post, body.text("id"));
  if (comment.creatorId !== me.id) throw new Refusal(403, "This is not your comment.");
  return comment;
}

export const postRoutes: Routes = {
  "event/list"(call) {
    const { state, body } = call;
    const { chat, member } = namedChat(call);
    const languages = body.texts("countries");
    // Both filters must hold, and one that is not given lets everything pass. With `countries`
    // ["vi"], an author from VN passes and one from KR does not; a country outside `LANGUAGES`
    // counts as "en".
    const isWanted = (post: Post) =>
      (!body.has("category_id") || post.category.id === body.text("category_id")) &&
      (languages.length === 0 || languages.includes(LANGUAGES[findPerson(state, post.creator_id).country] ?? "en"));
    return {
      events: postsOf(state, chat)
        .filter(isWanted)
        .map((post) => toPost(state, chat, post, member)),
    };
  },

  "event/detail"(call) {
    const { post, chat, member } = namedPost(call);
    // A deleted post is answered with its id and status alone, whereas the routes made by `onPost`
    // refuse it.
    return post.status === "DELETED" ? { id: post.id, status: post.status } : toPost(call.state, chat, post, member);
  },

  "event/create"(call) {
    const { state, me } = call;
    const { chat, member } = namedChat(call);
    // `readPost` runs before `addPost`, so nothing is stored when the category or the title is
    // refused.
    return toPost(state, chat, addPost(state, chat, { ...readPost(call, chat, member), creator_id: me.id }), member);
  },

  /** A request without a title only pins or unpins the post. */
  "event/update": onPost((call, { post, chat, member }) => {
    const isEdit = call.body.carries("title");
    // Only the author may edit. Pinning is also open to others whose role is above "MEMBER": an
    // owner can pin a member's post but not change its title.
    if (post.creator_id !== member.userId && (isEdit || member.role === "MEMBER")) {
      throw new Refusal(403, "This is not your post.");
    }
    // An edit replaces every field that `readPost` returns, including the category, so the request
    // must carry the whole post and not just the differences.
    Object.assign(post, isEdit ? readPost(call, chat, member) : { is_pinned: call.body.flag("is_pinned") });
  }),

  "event/delete": onPost(({ state }, { post, chat, member }) => {
    if (post.creator_id !== member.userId && member.role !== "OWNER") throw new Refusal(403, "This is not your post.");
    deletePost(state, chat, post);
  }),

  "event/seen": onPost(({ me }, { post }) => post.viewerIds.add(me.id)),

  "event/like": onPost(({ me }, { post }) => post.likerIds.add(me.id)),

  "event/unlike": onPost(({ me }, { post }) => post.likerIds.delete(me.id)),

  "event/create-comment": onPost((call, { post }) => {
    const { body, me } = call;
    const text = readComment(call, post);
    const named = (field: string) => (body.has(field) ? findComment(post, body.text(field)) : undefined);
    // A reply to a reply joins the same thread. If B answers A and a new comment quotes B, its
    // `quote_id` becomes A's id. Threads stay one level deep, which `toPost` relies on: it would
    // not show anything nested further. `comment_reply_id` still names the comment that was
    // actually answered.
    const thread = named("quote_id");
    const links = { quote_id: thread?.quote_id ?? thread?.id, comment_reply_id: named("comment_reply_id")?.id };
    addComment(post, { creatorId: me.id, ...text, ...links });
  }),

  "event/update-comment": onPost((call, { post }) => {
    // Ownership is checked before the new text is read. The text and the tagged users are replaced
    // together, while the comment keeps its id and its place in the thread.
    Object.assign(ownComment(call, post), readComment(call, post), { updated_at: new Date().toISOString() });
  }, "event_id"),

  /** Also deletes the replies to the comment. */
  "event/delete-comment": onPost((call, { post }) => {
    const { id } = ownComment(call, post);
    // One pass is enough, because "event/create-comment" stores the id of the thread's first
    // comment in `quote_id`. Deleting a reply removes just that reply.
    post.comments = post.comments.filter((comment) => comment.id !== id && comment.quote_id !== id);
  }, "event_id"),

  "member/join"(call) {
    const { state, body, me } = call;
    const chat = findChat(state, body.text("group_id"));
    // A single post with `can_join_group` opens the chat to everybody who asks.
    if (!postsOf(state, chat).some((post) => post.can_join_group)) {
      throw new Refusal(403, "This group cannot be joined without an invitation.");
    }
    // `addMember` replaces the whole membership, so running it for an active member would reset
    // their role and lose their bookmarks. The newcomer is added before the history line, so that
    // `appendMessage` finds them as its sender and marks the line as seen.
    if (!isActive(chat.members.get(me.id))) {
      addMember(chat, me.id);
      addHistory(call, chat, "GROUP_ADDED_MEMBERS", [me.id]);
    }
    return toGroup(state, chat, namedChat(call).member, call.utcOffset);
  },
};
