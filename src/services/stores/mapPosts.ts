/** The posts on the map and their comments, normalised by id. Each function changes a draft of the store's state. */
import { getUid, isMyUid } from "@/foundation/storage/session";

export enum MapPostListType {
  ALL = "ALL",
  FRIENDS = "FRIENDS",
  MINE = "MINE",
  FAMILY = "FAMILY",
}

/** A record of the service, with the fields that are read here. */
export interface MapRecord {
  id?: string;
  [field: string]: unknown;
}

interface Like {
  user_id?: string;
  [field: string]: unknown;
}

export interface MapComment extends MapRecord {
  id: string;
  /** Only in a reply: the id of the comment that it belongs to. */
  quote_id?: string | null;
  replies?: MapComment[];
}

export interface MapPost extends MapRecord {
  is_like?: boolean;
  likes?: Like[];
  comments?: MapComment[];
  total_comments?: number;
}

type IdList = { allIds: string[] };

export interface MapPosts {
  postList: { byPostType: Partial<Record<MapPostListType, IdList>>; byId: Record<string, MapPost> };
  /** The parent of a comment is a post or another comment. */
  commentList: { byParentId: Record<string, IdList>; byId: Record<string, MapComment> };
}

export function removeId(list: IdList | undefined, id: string): void {
  if (list) list.allIds = list.allIds.filter((each) => each !== id);
}

/** The service sends only some of a post's likes, so the user's own is added or removed according to `is_like`. */
function withOwnLike(likes: Like[], isLiked: boolean | undefined): Like[] {
  const isMine = (like: Like) => isMyUid(like.user_id);
  if (isLiked === false) return likes.filter((like) => !isMine(like));
  return isLiked && !likes.some(isMine) ? [{ user_id: getUid() }, ...likes] : likes;
}

function storeComment(state: MapPosts, { replies, ...comment }: MapComment): void {
  state.commentList.byId[comment.id] = comment;
  if (replies) storeThread(state, comment.id, replies);
}

function storeThread(state: MapPosts, parentId: string, comments: MapComment[]): void {
  state.commentList.byParentId[parentId] = { allIds: comments.map(({ id }) => id) };
  for (const comment of comments) storeComment(state, comment);
}

function setTotal({ postList }: MapPosts, postId: string, total: number): void {
  const post = postList.byId[postId];
  if (post) post.total_comments = total;
}

export function storePosts(state: MapPosts, posts: readonly MapPost[]): void {
  for (const { comments, ...post } of posts) {
    if (!post.id) continue;
    const stored = state.postList.byId[post.id];
    const likes = withOwnLike(post.likes ?? stored?.likes ?? [], post.is_like);
    state.postList.byId[post.id] = { ...stored, ...post, likes };
    if (comments) storeThread(state, post.id, comments);
  }
}

/** Replies are always added at the end of their thread; `atFront` only applies to other comments. */
export function fileComments(
  state: MapPosts,
  postId: string,
  comments: readonly MapComment[],
  total: number,
  atFront = false,
): void {
  setTotal(state, postId, total);
  for (const comment of comments) {
    const parentId = comment.quote_id || postId;
    const ids = state.commentList.byParentId[parentId]?.allIds ?? [];
    if (!ids.includes(comment.id)) {
      const allIds = atFront && !comment.quote_id ? [comment.id, ...ids] : [...ids, comment.id];
      state.commentList.byParentId[parentId] = { allIds };
    }
    storeComment(state, comment);
  }
}

export function removeComment(
  state: MapPosts,
  postId: string,
  commentId: string,
  total: number,
  parentId?: string,
): void {
  setTotal(state, postId, total);
  removeId(state.commentList.byParentId[parentId || postId], commentId);
  delete state.commentList.byId[commentId];
}

export function removeMapPost({ postList, commentList }: MapPosts, postId: string): void {
  for (const list of Object.values(postList.byPostType)) removeId(list, postId);
  delete commentList.byParentId[postId];
  delete postList.byId[postId];
}
