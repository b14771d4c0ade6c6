/*
 * Tests the subscription that moves the chat list away from a deleted folder, using the real
 * stores and no drawn component.
 */
import { expect, onTestFinished, test } from "vitest";
import { ChannelId } from "@/database/records/ChannelId";
import { appStore } from "@/foundation/state/appStore";
import { selectFolderId, setFolderId } from "@/foundation/state/desktopSlice";
import { getChatStore } from "@/messaging";
import { leaveDeletedFolder } from "./leaveDeletedFolder";

test("the chat list leaves its folder only when that is no longer among the fetched ones", () => {
  // The call subscribes at once and returns the function that unsubscribes, which runs when the
  // test ends.
  onTestFinished(leaveDeletedFolder());
  const fetch = (...ids: string[]) =>
    getChatStore().createOrUpdateFolders(
      ids.map((id) => ({ id })),
      true,
    );
  fetch("shop", "agency");
  appStore.dispatch(setFolderId("shop"));
  // Drops "agency", which is not shown, so the selection has to stay. The next fetch drops "shop"
  // itself.
  fetch("shop");
  expect(selectFolderId(appStore.getState())).toBe("shop");
  fetch("agency");
  expect(selectFolderId(appStore.getState())).toBe(ChannelId.CHANNEL_DEFAULT);
});
