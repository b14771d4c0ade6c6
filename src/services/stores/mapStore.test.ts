/*
 * Runs the map store's actions on the real store and compares the state that they leave behind.
 * The first import sets up an IndexedDB in memory before the other modules are loaded. Each test
 * starts from an emptied store and a signed-in user "me", because the posts' likes depend on who
 * is signed in.
 */
import "fake-indexeddb/auto";
import { beforeEach, expect, it } from "vitest";
import { MessageState } from "@/database/records/MessageState";
import { setUid } from "@/foundation/storage/session";
import { session } from "@/services/session/feature";
import { MapPostListType } from "./mapPosts";
import { getMapStore, MapStore } from "./mapStore";

/**
 * Only good for calling actions, which look up the present state themselves. Its data fields stay
 * as they were at this moment, so the expectations call `getMapStore()` anew.
 */
const store = getMapStore();
const [mine, theirs] = [{ user_id: "me" }, { user_id: "them" }];
const idsUnder = (parentId: string) => getMapStore().commentList.byParentId[parentId]?.allIds;

beforeEach(() => {
  setUid("me");
  store.reset();
});

// The columns are the stored likes, the update and the likes afterwards. An own like is put in
// front only if it is missing, `false` takes it out, and without `is_like` the likes stay as sent
// or stored.
it.each([
  [[theirs], { is_like: true }, [mine, theirs]],
  [[theirs, mine], { is_like: true }, [theirs, mine]],
  [[mine, theirs], { is_like: false }, [theirs]],
  [[mine], {}, [mine]],
  [[mine], { likes: [theirs] }, [theirs]],
])("a post with the likes %j, changed by %j, has %j", (likes, change, expected) => {
  // The post without an id cannot be filed, so the expectation below finds one post only.
  store.createOrUpdatePostList([{ id: "post", text: "Lake", likes }, { text: "No id" }]);
  store.createOrUpdatePostList([{ id: "post", ...change }]);
  expect(getMapStore().postList.byId).toEqual({ post: { id: "post", text: "Lake", ...change, likes: expected } });
});

it("files comments and replies under their parents, each once", () => {
  store.createOrUpdatePostList([{ id: "post", comments: [{ id: "first", replies: [{ id: "reply" }] }] }]);
  const before = getMapStore();
  const comments = [{ id: "newest" }, { id: "first", text: "Edited" }, { id: "answer", quote_id: "first" }];
  // "newest" goes to the front, "first" keeps its place and only gets its text, and "answer" goes
  // to the end of the replies to "first" in spite of `atFront`.
  store.createOrUpdateComment("post", comments, 4, true);
  store.createOrUpdateComment("post", [{ id: "oldest" }], 5);
  expect([idsUnder("post"), idsUnder("first")]).toEqual([
    ["newest", "first", "oldest"],
    ["reply", "answer"],
  ]);
  // The state taken before the changes must not have changed with them, or subscribers could not
  // tell old from new.
  expect(before.commentList.byId).toEqual({ first: { id: "first" }, reply: { id: "reply" } });

  // A reply is listed under its comment, not under the post, so the parent's id has to be passed
  // as well.
  store.deleteComment("post", "reply", 4, "first");
  store.deleteComment("post", "newest", 3);
  expect([idsUnder("post"), idsUnder("first")]).toEqual([["first", "oldest"], ["answer"]]);
  expect(Object.keys(getMapStore().commentList.byId)).toEqual(["first", "answer", "oldest"]);
  expect(getMapStore().postList.byId.post).toEqual({ id: "post", likes: [], total_comments: 3 });
});

it("takes a post out of one list, or out of everything", () => {
  MapStore.setState({
    postList: { byId: {}, byPostType: { ALL: { allIds: ["a", "b"] }, MINE: { allIds: ["a", "b"] } } },
  });
  // Storing posts fills `byId` but puts no id into a list, which is why the lists are set up by
  // hand above.
  store.createOrUpdatePostList([{ id: "a" }, { id: "b", comments: [{ id: "first" }] }]);
  store.deletePostViaType("a", MapPostListType.MINE);
  store.deletePost("b");
  expect(getMapStore().postList).toEqual({
    byId: { a: { id: "a", likes: [] } },
    byPostType: { ALL: { allIds: ["a"] }, MINE: { allIds: [] } },
  });
  expect(idsUnder("b")).toBeUndefined();
});

it("holds a pending post until it is sent or dropped", () => {
  for (const id of ["failed", "sent", "echoed", "dropped"]) store.createOrUpdatePendingMapPost({ id, text: "Lake" });
  store.deletePendingMapPost("dropped");
  // "dropped" is gone by now, and its late failure must not bring it back.
  for (const id of ["failed", "dropped"]) store.updatePendingMapPostState(id, MessageState.STATE_FAILED);
  store.updatePendingMapPostState("sent", MessageState.STATE_SENT);
  // An update with the sent state removes the post just as `updatePendingMapPostState` does.
  store.createOrUpdatePendingMapPost({ id: "echoed", state: MessageState.STATE_SENT });
  expect(Object.keys(getMapStore().pendingMapPost)).toEqual(["failed"]);
  expect(store.getPendingMapPost("failed")).toEqual({ id: "failed", text: "Lake", state: MessageState.STATE_FAILED });
});

it("merges liked images unless they replace the others", () => {
  store.insertOrUpdateImageLiked([{ id: "a", url: "a.png" }]);
  store.insertOrUpdateImageLiked([{ id: "a", total: 2 }]);
  expect(getMapStore().imageLiked).toEqual({ a: { id: "a", url: "a.png", total: 2 } });
  store.insertOrUpdateImageLiked([{ id: "b" }], true);
  expect(getMapStore().imageLiked).toEqual({ b: { id: "b" } });
});

it("is emptied at sign-out", () => {
  const records = [{ id: "a" }];
  store.createOrUpdateMapEvent(records);
  store.updateMapMarkersSelected("near", records);
  store.updateStickersTab(records);
  // Empties the caller's array after it was stored. The store has its own copies, so they still
  // hold the record.
  records.pop();
  const kept = [{ id: "a" }];
  expect(getMapStore()).toMatchObject({ mapEventList: kept, markersSelected: { near: kept }, stickerTabs: kept });

  // Signs out instead of calling `reset`, so that the store's subscription is tested too.
  session.clear?.();
  expect(getMapStore()).toEqual(MapStore.getInitialState());
});
