import { beforeEach, expect, it, vi } from "vitest";
import { appStorage } from "@/foundation/storage/appStorage";
import { showAlert } from "@/kit/dialogs/showAlert";
import { assignGroupToWindow } from "./assignGroupToWindow";
import { getChatStore, useChatStore } from "./chatStore";

vi.mock("@/kit/dialogs/showAlert");

beforeEach(() => {
  vi.clearAllMocks();
  getChatStore().reset();
});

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
  createOrUpdateFolders([{ id: "a", pinned: 3 }]);
  expect(getChatStore().groupFolders).toEqual({
    byId: { a: { id: "a", name: "Shop", pinned: 3 }, b: { id: "b" } },
    allIds: ["a", "b"],
  });
  createOrUpdateFolders([{ id: "b" }], true);
  expect(getChatStore().groupFolders.allIds).toEqual(["b"]);
});

it("comes back after a restart, and leaves nothing behind after a reset", async () => {
  const cancelledMessages = [{ id: "m", groupId: "B", createdAt: 1 }];
  getChatStore().setSelectedGroups(["", "B"]);
  getChatStore().setCancelledMessages(cancelledMessages);
  const [key = ""] = appStorage.getAllKeys();
  const saved = appStorage.getString(key) ?? "";

  getChatStore().reset();
  expect([getChatStore().selectedGroups, appStorage.getAllKeys()]).toEqual([[], []]);

  appStorage.set(key, saved);
  await useChatStore.persist.rehydrate();
  expect(getChatStore()).toMatchObject({ selectedGroups: ["", "B"], cancelledMessages });
});
