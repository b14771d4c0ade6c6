/*
 * Exercises the chat store through its public actions, together with the window assignment that
 * reads it. The tests share one store and one storage, so each starts with a reset. A restart is
 * imitated by writing text into the storage and letting the store load it again, which runs the
 * same checks and merging as a real start.
 */
import { beforeEach, expect, it, vi } from "vitest";
import { MessageState } from "@/database/records/MessageState";
import { appStorage } from "@/foundation/storage/appStorage";
import { showAlert } from "@/kit/dialogs/showAlert";
import { generateAlbumUpload } from "@/messaging/albums/AlbumUpload";
import { assignGroupToWindow } from "./assignGroupToWindow";
import { getChatStore, useChatStore } from "./chatStore";

// Replaces the alert with a mock, so that calls to it can be counted.
vi.mock("@/kit/dialogs/showAlert");

beforeEach(() => {
  // The call counts would otherwise add up over the table's rows.
  vi.clearAllMocks();
  getChatStore().reset();
});

// In the first row, B leaves window 1 and takes window 0 from A: A, B becomes A, "" and then B,
// "". In the second, window 1 is filled with "" to reach window 2. Only the last row asks for a
// window that another chat holds, so only it alerts.
it.each([
  { slots: ["A", "B"], id: "B", index: 0, expected: ["B", ""] },
  { slots: ["A"], id: "C", index: 2, expected: ["A", "", "C"] },
  { slots: ["A", ""], id: "A", index: 1, expected: ["A", ""] },
  { slots: ["A", "B"], id: "B", index: 0, remove: true, expected: ["A", ""] },
  { slots: ["A", "B"], id: "C", index: 1, expected: ["A", "B"], alerts: 1 },
])("$slots with $id for window $index become $expected", ({ slots, id, index, remove, expected, alerts = 0 }) => {
  getChatStore().setSelectedGroups(slots);
  expect(assignGroupToWindow(id, index, remove)).toEqual(expected);
  expect(showAlert).toHaveBeenCalledTimes(alerts);
});

it("merges folders unless they replace all, and keeps their members out", () => {
  const { createOrUpdateFolders } = getChatStore();
  createOrUpdateFolders([{ id: "a", name: "Shop", members: [{ id: "m" }] }, { id: "b" }]);
  // Carries only the pinned value; the name must survive from the first call.
  createOrUpdateFolders([{ id: "a", pinned: 3 }]);
  expect(getChatStore().groupFolders).toEqual({
    byId: { a: { id: "a", name: "Shop", pinned: 3 }, b: { id: "b" } },
    allIds: ["a", "b"],
  });
  // Replacing drops "a", which is not in the new list.
  createOrUpdateFolders([{ id: "b" }], true);
  expect(getChatStore().groupFolders.allIds).toEqual(["b"]);
});

it("comes back after a restart, and leaves nothing of the user behind after a reset", async () => {
  getChatStore().setSelectedGroups(["", "B"]);
  getChatStore().setIconMemos([{ name: "Star" }]);
  getChatStore().createOrUpdateAlbums("B", [{ id: "trip", images: [{ id: "1" }, { id: "2" }] }]);
  getChatStore().createOrUpdateUploadAlbums("B", [generateAlbumUpload("B", "trip", "", [])]);
  // The store saves everything under a single key, so the first one is the right one.
  const [key = ""] = appStorage.getAllKeys();
  // Must be read before the reset, which empties the storage.
  const saved = appStorage.getString(key) ?? "";

  getChatStore().reset();
  // No key may be left, although the reset itself changes the state and each change is saved.
  expect([getChatStore().selectedGroups, appStorage.getAllKeys()]).toEqual([[], []]);

  // The icons are not the user's own and stay in memory.
  expect([getChatStore().getAlbum("B", "trip"), getChatStore().memoIcons]).toEqual([undefined, [{ name: "Star" }]]);

  // Puts the saved text back and loads it, as a restart would.
  appStorage.set(key, saved);
  await useChatStore.persist.rehydrate();
  // Two images went in, but only the first is saved, as the album's cover.
  expect(getChatStore()).toMatchObject({
    selectedGroups: ["", "B"],
    albums: { byGroupId: { B: { allIds: ["trip"], byId: { trip: { images: [{ id: "1" }] } } } } },
  });
  // Upload jobs are left out of the saved text, so the one added above does not return.
  expect(getChatStore().uploadAlbums.byGroupId).toEqual({});
});

it("keeps an album's name when a change has none, and takes pictures out of it", () => {
  const { createOrUpdateAlbums, deleteImagesInAlbum, deleteAlbum, getAlbum } = getChatStore();
  createOrUpdateAlbums("A", [{ id: "trip", name: "Trip" }, { id: "party" }]);
  // An explicit undefined is the hard case, since a plain merge would overwrite the name with it.
  createOrUpdateAlbums("A", [{ id: "trip", name: undefined, images: [{ id: "1" }, { id: "2" }] }]);
  deleteImagesInAlbum("A", "trip", ["1"]);
  deleteAlbum("A", "party");
  // The album was just deleted; this call must not create it anew.
  deleteImagesInAlbum("A", "party", ["1"]);

  expect(getAlbum("A", "trip")).toEqual({ id: "trip", name: "Trip", images: [{ id: "2" }] });
  expect(getChatStore().albums.byGroupId.A?.allIds).toEqual(["trip"]);
});

it("keeps the upload jobs of one album apart from another's", () => {
  const store = getChatStore();
  const job = (albumId: string, id: string) => ({ ...generateAlbumUpload("A", albumId, "", []), id });
  store.createOrUpdateUploadAlbums("A", [job("trip", "1"), job("trip", "2")]);
  // Replaces the jobs of "party" only, so both jobs of "trip" must still be there.
  store.createOrUpdateUploadAlbums("A", [job("party", "3")], true);
  store.updateUploadAlbumSuccess(job("trip", "1"));
  // Job 1 is already removed, so only job 2 can take the new state.
  for (const id of ["1", "2"]) store.updateUploadAlbumsState("A", "trip", id, MessageState.STATE_FAILED);
  // True means that the store does not have the job: 1 is gone, 2 is still there.
  expect(["1", "2"].map((id) => store.hasStartUploadAlbum("A", "trip", id))).toEqual([true, false]);

  store.deleteUploadAlbum("A", "party");
  expect(getChatStore().uploadAlbums.byGroupId.A).toMatchObject({
    trip: { allIds: ["2"], byId: { 2: { state: MessageState.STATE_FAILED } } },
    party: { allIds: [] },
  });
});

it("starts without the odd entries that an earlier version has saved", async () => {
  // Any change makes the store save itself, which gives a text with the right layout to alter.
  getChatStore().setIconMemos([{ name: "Star" }]);
  const [key = ""] = appStorage.getAllKeys();
  // The version is written back unchanged, because `persist` does not load a state of another
  // version unless it is given a migration.
  const { state, version } = JSON.parse(appStorage.getString(key) ?? "");
  const folder = { id: "shop", name: { en: "Shop" } };
  const album = { id: "trip", images: [null] };
  Object.assign(state, {
    memoIcons: [null, { name: "Star" }],
    groupFolders: { byId: { shop: folder }, allIds: ["shop"] },
    albums: { byGroupId: { B: { byId: { trip: album }, allIds: ["trip"] } } },
  });
  appStorage.set(key, JSON.stringify({ state, version }));
  await useChatStore.persist.rehydrate();
  // Only the unfit parts go: the null entries and the name that is not a text. The records around
  // them stay.
  expect(getChatStore().memoIcons).toEqual([{ name: "Star" }]);
  expect(getChatStore().groupFolders.byId).toEqual({ shop: { id: "shop" } });
  expect(getChatStore().getAlbum("B", "trip")).toEqual({ id: "trip", images: [] });
});
