/*
 * Lists, creates, changes, deletes and reorders the categories of a chat's board. Listing goes
 * through `namedChat`, while the changing routes first pass `ownedChat`, which refuses everyone
 * but the chat's owner. Input is read and checked in full before a stored category is touched, so
 * a refused request leaves nothing half changed. The answers pass through `toCategory`, which adds
 * the caller's own permission; deleting returns nothing.
 */
import { findMembership } from "@local/service/chat/Chat";
import { namedChat } from "@local/service/chat/namedInCall";
import type { Fields } from "@local/service/http/Fields";
import { Refusal } from "@local/service/http/Refusal";
import type { Call, Routes } from "@local/service/http/Route";
import type { ServiceState } from "@local/service/ServiceState";
import { addCategory, type Category, categoriesOf, deletePost, PERMISSIONS, postsOf } from "./Board";
import { toCategory } from "./records";

/**
 * With `groupId`, a category of another chat gets the same 404 as an unknown one. Without it, a
 * category of any chat is returned and the caller must check the chat, as `ownedCategory` does.
 */
export function findCategory(state: ServiceState, id: string, groupId?: string): Category {
  const category = state.categories.get(id);
  if (!category || (groupId && category.group_id !== groupId)) throw new Refusal(404, "This category does not exist.");
  return category;
}

function ownedChat({ state, me }: Call, groupId: string) {
  const owned = findMembership(state, groupId, me.id);
  if (owned.member.role !== "OWNER") throw new Refusal(403, "Only the owner can change the categories.");
  return owned;
}

function ownedCategory(call: Call) {
  const category = findCategory(call.state, call.body.text("id"));
  return { category, ...ownedChat(call, category.group_id) };
}

/**
 * A missing title is treated as an empty one and refused. The title is returned untrimmed: " News
 * " keeps its spaces.
 */
export function givenTitle(body: Fields): string {
  const title = body.has("title") ? body.text("title") : "";
  if (!title.trim()) throw new Refusal(400, "The title must not be blank.");
  return title;
}

function readPermission(entry: Fields) {
  const permission = PERMISSIONS.find((each) => each === entry.text("permission"));
  if (!permission) throw new Refusal(400, "There is no such right.");
  return { role_id: entry.text("role_id"), permission };
}

/** Returns only the settings that the request names. */
const readSettings = (body: Fields): Partial<Category> => ({
  ...(body.carries("title") && { title: givenTitle(body) }),
  ...(body.has("is_display") && { is_display: body.flag("is_display") }),
  ...(body.has("post_view_mode") && { post_view_mode: body.text("post_view_mode") }),
  ...(body.has("permissions") && { permissions: body.records("permissions").map(readPermission) }),
});

function listCategories(call: Call) {
  const { chat, member } = namedChat(call);
  return categoriesOf(call.state, chat).map((category) => toCategory(chat, category, member));
}

export const categoryRoutes: Routes = {
  "event/category/list": (call) => ({ categories: listCategories(call) }),

  "event/category/create"(call) {
    const { state, body } = call;
    const { chat, member } = ownedChat(call, body.text("group_id"));
    // `readSettings` accepts a request without a title, so the title is demanded here separately.
    return toCategory(chat, addCategory(state, chat, { ...readSettings(body), title: givenTitle(body) }), member);
  },

  "event/category/update"(call) {
    const { chat, member, category } = ownedCategory(call);
    // The settings are read before `Object.assign` runs, so an unknown right throws while the
    // category is still unchanged. The object is changed in place because posts refer to it
    // directly.
    return toCategory(chat, Object.assign(category, readSettings(call.body)), member);
  },

  "event/category/delete"(call) {
    const { state } = call;
    const { chat, category } = ownedCategory(call);
    if (category.type !== "NORMAL") throw new Refusal(400, "This category cannot be deleted.");
    // Posts hold the category object itself, so identity is enough to find them. They go first, so
    // that none is left in a category that no longer exists.
    for (const post of postsOf(state, chat)) if (post.category === category) deletePost(state, chat, post);
    state.categories.delete(category.id);
  },

  "event/category/change-position"(call) {
    const { state, body } = call;
    const { chat } = ownedChat(call, body.text("group_id"));
    // All entries are resolved before the first position is written. If the third id is unknown,
    // the first two categories keep their places.
    const moves = body.records("categories").map((entry) => ({
      category: findCategory(state, entry.text("id"), chat.id),
      position: entry.integer("position"),
    }));
    for (const { category, position } of moves) category.position = position;
    return listCategories(call);
  },
};
