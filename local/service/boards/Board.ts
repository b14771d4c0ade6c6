/** A chat's board as the service keeps it. */
import { randomUUID } from "node:crypto";
import { type Chat, type Member, markChanged } from "@local/service/chat/Chat";
import { toRole } from "@local/service/chat/records";
import type { ServiceState } from "@local/service/ServiceState";

/**
 * `as const` keeps the literal texts, from which `Permission` is derived, so a new entry here
 * extends the type too.
 */
export const PERMISSIONS = ["NO_PERMISSION", "READ_ONLY", "READ_AND_WRITE"] as const;
export type Permission = (typeof PERMISSIONS)[number];

export interface Category {
  id: string;
  group_id: string;
  title: string;
  type: "GENERAL" | "MARKETPLACE" | "NORMAL";
  position: number;
  is_display: boolean;
  permissions: { role_id: string; permission: Permission }[];
  post_view_mode: string;
}

export interface Comment {
  id: string;
  creatorId: string;
  comment_type: string;
  content: Record<string, unknown>;
  tag_user_ids: string[];
  /** Only in a reply: the id of the top-level comment that it belongs to. */
  quote_id?: string;
  comment_reply_id?: string;
  created_at: string;
  updated_at: string;
}

export interface Post {
  id: string;
  group_id: string;
  /**
   * The category itself, not its id. By default it is the same object that `state.categories`
   * holds.
   */
  category: Category;
  creator_id: string;
  title: string;
  content_list: Record<string, unknown>[];
  content: { images: unknown[]; attachment_files: unknown[] };
  status: "ACTIVE" | "DELETED";
  is_pinned: boolean;
  allow_comment: boolean;
  allow_chat_cs: boolean;
  can_join_group: boolean;
  transaction_status?: "OPEN" | "CLOSED";
  likerIds: Set<string>;
  viewerIds: Set<string>;
  /** All comments and replies, oldest first. */
  comments: Comment[];
  created_at: string;
}

/**
 * Puts the category after the existing ones unless `details` gives a position. Behind positions 0,
 * 1 and 4 it gets 5. `details` is spread last, so it can replace any default, the id included.
 */
export function addCategory(state: ServiceState, chat: Chat, details: Partial<Category> & { title: string }): Category {
  // The general category must not ask for the others: `categoriesOf` would try to create it again,
  // without end. With an empty list it gets position 0.
  const others = details.type === "GENERAL" ? [] : categoriesOf(state, chat);
  const category: Category = {
    id: randomUUID(),
    group_id: chat.id,
    type: "NORMAL",
    position: (others.at(-1)?.position ?? -1) + 1,
    is_display: true,
    permissions: [],
    post_view_mode: "VIEW_MODE_1",
    ...details,
  };
  state.categories.set(category.id, category);
  return category;
}

/** Every chat has a general category, which is created when it is first needed. */
function generalCategoryOf(state: ServiceState, chat: Chat): Category {
  // The id is made from the chat's id, so the category is found without a search and is not
  // created twice.
  const id = `${chat.id}_general`;
  return state.categories.get(id) ?? addCategory(state, chat, { id, type: "GENERAL", title: "General" });
}

export function categoriesOf(state: ServiceState, chat: Chat): Category[] {
  // Called for its effect: the list then contains the general category even if nothing has used
  // the board yet.
  generalCategoryOf(state, chat);
  // Lowest position first. `addCategory` relies on this when it takes the last entry as the
  // highest.
  return [...state.categories.values()]
    .filter((category) => category.group_id === chat.id)
    .sort((one, other) => one.position - other.position);
}

export function permissionOf(chat: Chat, category: Category, member: Member): Permission {
  const roleId = toRole(chat, member.role).id;
  // Only exceptions are stored. A role without an entry, as in a new category, may read and write.
  return category.permissions.find((entry) => entry.role_id === roleId)?.permission ?? "READ_AND_WRITE";
}

/** Newest first, without deleted posts. */
export const postsOf = (state: ServiceState, chat: Chat): Post[] =>
  [...state.posts.values()]
    .filter((post) => post.group_id === chat.id && post.status !== "DELETED")
    .sort((one, other) => Date.parse(other.created_at) - Date.parse(one.created_at));

/**
 * A post needs at least a creator and a title. `addPost` fills in whatever else is left out.
 */
export type PostDetails = Partial<Post> & Pick<Post, "creator_id" | "title">;

export function addPost(state: ServiceState, chat: Chat, details: PostDetails): Post {
  // `details` comes last and wins over the defaults. A stamp is taken only if no creation time is
  // given. The general category is created here if missing, even when `details` names another one.
  const post: Post = {
    id: randomUUID(),
    group_id: chat.id,
    category: generalCategoryOf(state, chat),
    content_list: [],
    content: { images: [], attachment_files: [] },
    status: "ACTIVE",
    is_pinned: false,
    allow_comment: true,
    allow_chat_cs: true,
    can_join_group: false,
    likerIds: new Set(),
    viewerIds: new Set(),
    comments: [],
    created_at: details.created_at ?? new Date(state.stamp()).toISOString(),
    ...details,
  };
  state.posts.set(post.id, post);
  countPosts(state, chat, 1);
  return post;
}

/** Only marks the post, so that a request for its detail can still say that it was deleted. */
export function deletePost(state: ServiceState, chat: Chat, post: Post) {
  // The post stays in `state.posts`, and `postsOf` leaves it out. Call this once for each post,
  // since the count goes down with every call.
  post.status = "DELETED";
  countPosts(state, chat, -1);
}

function countPosts(state: ServiceState, chat: Chat, step: number) {
  // A chat without a count starts from 0, so its first post makes it 1. The stored count has to
  // follow each addition and deletion, as it is not derived from the posts.
  chat.postCount = (chat.postCount ?? 0) + step;
  markChanged(state, chat);
}

/**
 * Without an `updated_at` of its own, the comment gets its creation time for both, also when that
 * time comes from `details`.
 */
export function addComment(post: Post, details: Partial<Comment> & Pick<Comment, "creatorId" | "content">): Comment {
  const { created_at = new Date().toISOString() } = details;
  const comment = {
    id: randomUUID(),
    comment_type: "TEXT",
    tag_user_ids: [],
    created_at,
    updated_at: created_at,
    ...details,
  };
  // Appended whatever its `created_at` says, so callers must add comments in order of time to keep
  // the list oldest first.
  post.comments.push(comment);
  return comment;
}
