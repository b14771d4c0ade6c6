/*
 * Tests the chat list as a whole, from rows written to a local database to what is drawn, focused
 * and scrolled. Most tests first store sample groups, then choose a folder and draw the list
 * through `show`. The minute given to a sample group sets its place, the latest being on top.
 * Scroll positions are multiples of 66, the height of a row in pixels.
 */
import { act, cleanup, fireEvent, screen, waitFor } from "@testing-library/react";
import { signInToEmptyDatabase } from "@tests/support/database";
import { renderWithModals } from "@tests/support/renderWithModals";
import { sampleGroup, sampleMember, sampleMessage } from "@tests/support/sampleRows";
import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { ChannelId } from "@/database/records/ChannelId";
import { FolderFeeType } from "@/database/records/GroupFolder";
import { GroupType } from "@/database/records/GroupType";
import { MemberRole } from "@/database/records/MemberRole";
import { createOrUpdateGroups, updateLatestMessage } from "@/database/repositories/groups";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { appStore } from "@/foundation/state/appStore";
import { selectFolderId, setFolderId } from "@/foundation/state/desktopSlice";
import { leaveDeletedFolder } from "@/inbox/folders/leaveDeletedFolder";
import { showAlert } from "@/kit/dialogs/showAlert";
import { fetchGroupList, getChatStore } from "@/messaging";
import { ChatService } from "@/services/api/ChatService";
import { MainTab } from "@/services/MainTab";
import { GroupList } from "./GroupList";
import { keepScrollRequests } from "./scrollRequests";

/**
 * Stands in for the picture in a row, so its calls tell which rows were drawn. It must be hoisted,
 * because `vi.mock` is moved above the imports and its factory uses it.
 */
const drawn = vi.hoisted(() => vi.fn((_row: { group: { id: string } }) => null));
vi.mock("@/chat", () => ({ GroupPicture: drawn, preloadConversation: () => undefined }));
vi.mock("@/kit/dialogs/showAlert");

const { FREE, PAID } = FolderFeeType;
const { OWNER, MEMBER } = MemberRole;

function show(folderId: string) {
  // Selected before drawing, so that the list starts in this folder instead of changing to it.
  appStore.dispatch(setFolderId(folderId));
  renderWithModals(<GroupList />);
}

beforeEach(() => signInToEmptyDatabase("me"));

test("the list is empty only by an answer of the service, not right after a sign-in", async () => {
  const request = vi.spyOn(ChatService, "fetchGroups").mockResolvedValue({});
  onTestFinished(() => request.mockRestore());
  show(ChannelId.CHANNEL_DEFAULT);
  // Not busy means that the local database has been read. That alone must not bring up "No data",
  // as the service has not answered yet.
  await waitFor(() => expect(document.querySelector("[aria-busy=false]")).not.toBeNull());
  expect(screen.queryByText("No data")).toBeNull();

  await act(fetchGroupList);
  screen.getByText("No data");
});

test("a message that brings its group to the top redraws that row alone", async () => {
  await createOrUpdateGroups(["a", "b", "c"].map((id, minute) => sampleGroup(id, minute, { name: id })));
  show(ChannelId.CHANNEL_DEFAULT);
  await screen.findAllByRole("option");
  // Forgets the first draw of all three rows, so that what is recorded from here on comes from the
  // new message.
  drawn.mockClear();

  await act(() => updateLatestMessage("a", sampleMessage("a", 120), false));
  await waitFor(() => expect(screen.getAllByRole("option")[0]?.textContent).toContain("Message 120 of a+99"));
  // Compared as sets, because row "a" may be drawn more than once.
  expect(new Set(drawn.mock.calls.map(([{ group }]) => group.id))).toEqual(new Set(["a"]));
});

test("Down leads from the search field to the first hit of what is typed, without waiting for the pause", async () => {
  const names = ["Old tea", "New tea", "Coffee"];
  await createOrUpdateGroups(names.map((name, minute) => sampleGroup(name, minute, { name })));
  show(ChannelId.CHANNEL_DEFAULT);
  await screen.findAllByRole("option");
  const field = screen.getByRole("searchbox");
  act(() => field.focus());

  // Two cases in which focus must stay in the field: "juice" has no hits, and with "tea" the key
  // still belongs to the input method that is composing the text.
  for (const [value, isComposing] of [
    ["juice", false],
    ["tea", true],
  ] as const) {
    fireEvent.change(field, { target: { value } });
    fireEvent.keyDown(field, { key: "ArrowDown", isComposing });
    expect(document.activeElement).toBe(field);
  }

  // The field still holds "tea" from the loop. Its hits are "New tea" (minute 1) and "Old tea"
  // (minute 0), so the newer one is first and gets selected.
  fireEvent.keyDown(field, { key: "ArrowDown" });
  expect(document.activeElement).toBe(screen.getByRole("listbox"));
  expect(screen.getAllByRole("option")).toHaveLength(2);
  expect(screen.getByRole("option", { selected: true }).textContent).toContain("New tea");
});

test("a chat that rises to the top moves no row under the reader's eyes, unless they are at the top as well", async () => {
  await createOrUpdateGroups(Array.from({ length: 30 }, (_, minute) => sampleGroup(`${minute}`, minute)));
  show(ChannelId.CHANNEL_DEFAULT);
  const scroller = (await screen.findByRole("listbox")).parentElement?.parentElement as HTMLElement;
  // At the top, nothing is corrected. Chat "1" comes from below the visible part and adds a row
  // above it, so 1000 becomes 1066. Chat "29" is third by then, already above the visible part, so
  // its rise shifts nothing there.
  for (const [minute, riser, top, topAfter] of [
    [40, "0", 0, 0],
    [41, "1", 1000, 1066],
    [42, "29", 1000, 1000],
  ] as const) {
    scroller.scrollTop = top;
    await act(() => updateLatestMessage(riser, sampleMessage(riser, minute), false));
    await waitFor(() => expect(screen.getAllByRole("option")[0]?.textContent).toContain(`of ${riser}`));
    expect(scroller.scrollTop).toBe(topAfter);
  }
});

test("a locked folder shows its lock in place of the count", async () => {
  // Values that would count as unread, so that the missing badge is owed to the lock.
  const unread = { current_message_id: 3, latest_seen: 1 };
  await createOrUpdateGroups([sampleGroup("a", 0, { group_type: GroupType.MYSELF_FOLDER, is_lock: true, ...unread })]);
  show(ChannelId.CHANNEL_INDEX);
  await screen.findByRole("img", { name: "Locked" });
  expect(screen.queryByRole("img", { name: /^Unread/ })).toBeNull();
});

test("the list scrolls to a group that it holds, also when asked before it mounts, and to no other", async () => {
  const scrollTo = vi.fn();
  Element.prototype.scrollTo = scrollTo;
  await createOrUpdateGroups(["a", "b", "c"].map((id, minute) => sampleGroup(id, minute)));
  // Has to run before the event is sent, since no list is mounted yet that could hear it.
  onTestFinished(keepScrollRequests());
  eventBus.emit(AppEvent.SCROLL_TO_GROUP, { groupId: "a" });
  show(ChannelId.CHANNEL_DEFAULT);
  // The order is c, b, a, so two rows lie above "a".
  await waitFor(() => expect(scrollTo).toHaveBeenLastCalledWith({ top: 2 * 66, behavior: "smooth" }));

  scrollTo.mockClear();
  // "b" has one row above it. "elsewhere" is not in the list and must not cause a second call.
  for (const groupId of ["b", "elsewhere"]) act(() => eventBus.emit(AppEvent.SCROLL_TO_GROUP, { groupId }));
  expect(scrollTo.mock.calls).toEqual([[{ top: 66, behavior: "smooth" }]]);
});

test("after a look at another tab the list is scrolled as before, unless a chat or another folder is opened", async () => {
  const memo = sampleGroup("memo", 3, { group_type: GroupType.MYSELF_FOLDER });
  await createOrUpdateGroups([...["a", "b", "c"].map((id, minute) => sampleGroup(id, minute)), memo]);
  const scroller = async () => (await screen.findByRole("listbox")).parentElement?.parentElement as HTMLElement;
  show(ChannelId.CHANNEL_DEFAULT);
  (await scroller()).scrollTop = 66;
  // Unmounts the list, as a look at another tab does. The position has to outlive the component.
  cleanup();
  show(ChannelId.CHANNEL_DEFAULT);
  expect((await scroller()).scrollTop).toBe(66);
  cleanup();
  // Opening a chat discards the kept position, so the next list starts at the top.
  eventBus.emit(AppEvent.OPEN_CHAT, MainTab.CHAT);
  show(ChannelId.CHANNEL_DEFAULT);
  expect((await scroller()).scrollTop).toBe(0);

  (await scroller()).scrollTop = 66;
  act(() => void appStore.dispatch(setFolderId(ChannelId.CHANNEL_INDEX)));
  expect((await scroller()).scrollTop).toBe(0);
});

// In the second case the owner is the sole member, so there are no successors and "Leave" ends in
// a deletion. In the third, the same button sends a request to leave.
test.each([
  ["the owner of a free folder deletes it", FREE, OWNER, "Delete Chat Room", "deleteGroupFolder"],
  ["the last owner of a paid one takes it along", PAID, OWNER, "Leave", "deleteGroupFolder"],
  ["a member only leaves", FREE, MEMBER, "Leave", "leaveGroupFolder"],
] as const)("%s", async (_name, fee_type, role, button, operation) => {
  onTestFinished(leaveDeletedFolder());
  const request = vi.spyOn(ChatService, operation).mockResolvedValue(undefined);
  getChatStore().createOrUpdateFolders([{ id: "shop", fee_type }]);
  await createOrUpdateGroups([
    sampleGroup("shop", 0, { group_role: { role }, members: [sampleMember("shop", "me", { role })] }),
    sampleGroup("customer", 0, { group_type: GroupType.SUPPORT_FOLDER, parent_id: "shop", is_staff: true }),
  ]);
  show("shop");
  await screen.findByRole("option");

  fireEvent.click(await screen.findByRole("button", { name: button }));
  // The alert is mocked and draws nothing, so its second button, the confirming one, is pressed
  // through the recorded call.
  await act(async () => vi.mocked(showAlert).mock.lastCall?.[0].buttons?.[1]?.onPress?.());
  expect(request.mock.calls).toEqual([[{ group_id: "shop" }]]);
  expect(getChatStore().groupFolders.allIds).toEqual([]);
  // The selection falls back to the default tab through the subscription started at the top of
  // this test.
  expect(selectFolderId(appStore.getState())).toBe(ChannelId.CHANNEL_DEFAULT);
  request.mockRestore();
});
