/*
 * Tests a conversation from its providers down to the message list, against a real local database
 * and the shared stores. The network fetches, the navigation, the input and the message rows are
 * replaced; the replaced row records what it draws. A typical test stores rows, renders through
 * `chat` or `openRoute`, writes again inside `act` and checks the screen. Because stores and
 * modals outlive a test, `beforeEach` signs in to an empty database and clears the recorded calls.
 */
import { act, fireEvent, render, screen, waitForElementToBeRemoved } from "@testing-library/react";
import { signInToEmptyDatabase } from "@tests/support/database";
import type { ReactNode } from "react";
import { Provider } from "react-redux";
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { useChatContext } from "@/chat/contexts/ChatProvider";
import { useChatViewState } from "@/chat/contexts/ChatViewStateProvider";
import { useGroupTraits } from "@/chat/contexts/GroupProvider";
import { useMembersSelector } from "@/chat/contexts/MembersProvider";
import { useSearchKey } from "@/chat/contexts/SearchKeyProvider";
import { getMySupportGroupId } from "@/database/records/chatIds";
import type { GroupPatch } from "@/database/records/Group";
import { FolderStatus, type GroupFolder } from "@/database/records/GroupFolder";
import { GroupStatus } from "@/database/records/GroupStatus";
import { GroupType } from "@/database/records/GroupType";
import type { Message } from "@/database/records/Message";
import { MessageType } from "@/database/records/MessageType";
import { createOrUpdateGroups, deleteGroups, updateLatestMessage } from "@/database/repositories/groups";
import { updateMemberSeenMessage } from "@/database/repositories/members";
import { createOrUpdateMessages } from "@/database/repositories/messages";
import { formatLocalDate } from "@/formats/dates/formatDate";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { appStore } from "@/foundation/state/appStore";
import {
  changeOptionStatus,
  DesktopOptionType,
  endMessageSearch,
  selectSearchKeyWord,
} from "@/foundation/state/desktopSlice";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { type ChatRouteParameters, goToMain, navigate } from "@/kit/navigation/navigation";
import { RouteName } from "@/kit/navigation/RouteName";
import { ThemeProvider } from "@/kit/theme/ThemeProvider";
import { lightTheme } from "@/kit/theme/themes";
import { translator } from "@/locales/translator";
import { fetchGroupDetail, fetchGroupMessages, getChatStore, MediaTab } from "@/messaging";
import { dispatchSocketEvent } from "@/services/socket/socketEvents";
import { ChatRoute } from "./ChatRoute";
import { ChatScreen } from "./ChatScreen";

/**
 * Ids of the messages in the order in which their rows were drawn. It must be hoisted, because the
 * factory of the row below runs during the imports, before an ordinary constant would exist.
 */
const drawn = vi.hoisted((): number[] => []);

vi.mock("@/messaging/sync/fetchGroupDetail");
vi.mock("@/messaging/sync/fetchGroupMessages");
// The replaced functions return undefined, so `canGoBack()` counts as false and `ChatRoute` takes
// the way to the main screen.
vi.mock("@/kit/navigation/navigation");
// A plain field is enough for the tests that ask whether the input is there.
vi.mock("@/chat/input/ChatInput", () => ({ ChatInput: () => <textarea /> }));
vi.mock("@/chat/row/MessageRow", async () => {
  // Imported here because the factory runs before the file's own imports can be used.
  const { memo } = await import("react");
  return {
    MessageRow: memo(({ message }: { message: Message }) => {
      // The row is memoised, so with equal props it redraws just for a changed context. Reading
      // these five makes a needless change in one of them show up in `drawn`.
      useChatContext();
      useGroupTraits();
      useChatViewState();
      useSearchKey();
      useMembersSelector(({ members }) => members.length);
      // Throws before the id is recorded, so a failed row does not count as drawn.
      if (message.content.title === "Undrawable") throw new Error("A fault in a bubble");
      drawn.push(message.message_id);
      return `Message ${message.message_id}`;
    }),
  };
});

/**
 * A text from Daniel, not from the signed-in user "me". The same number gives the same `id`, so
 * storing it again updates the message.
 */
const message = (number: number) => ({
  id: `message-${number}`,
  group_id: "club",
  message_id: number,
  creator_id: "daniel",
  type: MessageType.TEXT,
  is_hide: false,
});

const inApp = (view: ReactNode) => (
  <Provider store={appStore}>
    <ThemeProvider theme={lightTheme}>{view}</ThemeProvider>
  </Provider>
);

const chat = (isFocus = false, groupId = "club") => inApp(<ChatScreen groupId={groupId} isFocus={isFocus} />);

/**
 * Stores a group with one member and two messages, then waits until the list is drawn. `fields` is
 * spread last and so overrides the defaults.
 */
async function show(fields: Partial<GroupPatch> = {}) {
  const members = [{ id: "club_daniel", group_id: "club", member_id: "daniel", is_active: true }];
  await createOrUpdateGroups([{ id: "club", name: "Club", group_type: GroupType.NORMAL, members, ...fields }]);
  await createOrUpdateMessages([message(1), message(2)]);
  const view = render(chat());
  await screen.findByText("Message 2");
  return view;
}

beforeEach(async () => {
  vi.clearAllMocks();
  // A DOM without layout reports 0 for these sizes. With 600 for the visible height and 80 for a
  // row, 7.5 rows fit, more than any test here stores.
  vi.spyOn(Element.prototype, "clientHeight", "get").mockReturnValue(600);
  vi.spyOn(HTMLElement.prototype, "offsetHeight", "get").mockReturnValue(80);
  await signInToEmptyDatabase("me");
});

// Fake timers left on would hold up the waiting in the next test.
afterEach(() => void vi.useRealTimers());

test("one message, with all that it changes in group and members, draws one row", async () => {
  const { rerender } = await show();
  // Drops the two draws of the opening. Emptying the array keeps the one that the row writes to.
  drawn.length = 0;
  // Three writes that belong to one arriving message: the message, the group's latest message and
  // Daniel's seen mark.
  await act(async () => {
    await createOrUpdateMessages([message(3)]);
    await updateLatestMessage("club", message(3), false);
    await updateMemberSeenMessage("club", "daniel", 3);
  });
  // The focus changes as well, which must redraw no row either.
  rerender(chat(true));
  // Rows 1 and 2 stayed as they were, and row 3 was drawn once, not once for each write.
  expect(drawn).toEqual([3]);
});

test("messages that were stored before their chat wait for its row, which may say that it is locked", async () => {
  drawn.length = 0;
  // Nothing is stored yet. An empty page may be shown without a group row, so the progress bar
  // goes away.
  render(chat());
  await waitForElementToBeRemoved(screen.getByRole("progressbar"));
  // Now there is a message but still no row, so `mayShow` turns false and the progress bar
  // returns.
  await act(() => createOrUpdateMessages([message(1)]));
  await screen.findByRole("progressbar");
  await act(() => createOrUpdateGroups([{ id: "club", group_type: GroupType.MYSELF_FOLDER, is_lock: true }]));
  await screen.findByRole("button", { name: "Unlock" });
  // Empty to the end: the message was not drawn even briefly before the lock was known.
  expect(drawn).toEqual([]);
});

test.each([
  ["at once", false],
  ["or when it is uncovered", true],
])("a window waits for its group, and closes when that leaves this device, %s", async (_when, isCovered) => {
  // Two windows are open. A closed one leaves an empty string in its place, so "other" keeps its
  // position.
  getChatStore().setSelectedGroups(["other", "club"]);
  const { unmount } = render(chat());
  await waitForElementToBeRemoved(screen.getByRole("progressbar"));
  await act(() => createOrUpdateGroups([{ id: "club", name: "Club" }]));
  await screen.findByText("Club");
  // The missing row did not close the window, since no row had been seen before. From here on the
  // chat is remembered as stored.
  expect(getChatStore().selectedGroups).toEqual(["other", "club"]);
  // The chat is still selected, so unmounting keeps that memory, and the new mount below can tell
  // a lost group from one yet to come.
  if (isCovered) unmount();
  await act(() => deleteGroups(["club"]));
  if (isCovered) render(chat());
  await vi.waitFor(() => expect(getChatStore().selectedGroups).toEqual(["other", ""]));
});

test("a lock from another device closes the viewer, which a folder that was locked before leaves open", async () => {
  // Gives the manager a view for this modal that draws nothing; the test asks just whether one is
  // showing.
  modalManager.setup({ [ModalName.PREVIEW_MEDIA_MODAL]: () => null });
  const openViewer = () => modalManager.open(ModalName.PREVIEW_MEDIA_MODAL, { images: [] });
  const { unmount } = await show({ group_type: GroupType.MYSELF_FOLDER });
  openViewer();
  // The folder turns from unlocked to locked while the chat is mounted, and this change is what
  // closes the viewer.
  await act(() => createOrUpdateGroups([{ id: "club", is_lock: true }]));
  await screen.findByRole("button", { name: "Unlock" });
  expect(modalManager.isShowingModal()).toBe(false);

  // The new mount finds the folder locked from its first draw, so there is no change to react to.
  unmount();
  openViewer();
  render(chat());
  await screen.findByRole("button", { name: "Unlock" });
  expect(modalManager.isShowingModal()).toBe(true);
  // The manager is shared, so an open modal would reach into the next test.
  modalManager.closeAll();
});

test("a chat whose messages have yet to be fetched shows that it waits", async () => {
  // The row names message 1 as its current one while none is stored, so the empty page does not
  // mean an empty chat.
  await createOrUpdateGroups([{ id: "club", name: "Club", current_message_id: 1 }]);
  render(chat());
  await screen.findByRole("progressbar");

  await createOrUpdateMessages([message(1)]);
  await screen.findByText("Message 1");
  expect(screen.queryByRole("progressbar")).toBeNull();
});

test("a message that fails to draw hides no other, and is drawn again when it changes", async () => {
  await show();
  await act(() => createOrUpdateMessages([{ ...message(1), content: { title: "Undrawable" } }]));
  // The faulty row leaves a text in its place, and the message after it is still there.
  expect(screen.getByRole("region", { name: /^Messages in / }).textContent).toMatch(/cannot be shown.*Message 2/);
  await act(() => createOrUpdateMessages([{ ...message(1), content: {} }]));
  await screen.findByText("Message 1");
});

const finished = { status: GroupStatus.TEMPORARILY_FINISHED };

// The second case is finished and deleted at once and expects the text for deletion, which fixes
// the order of the checks in `InputPlace`.
test.each([
  [finished, /^Chat room has been closed/],
  [{ ...finished, data: { group_folder: { status: FolderStatus.DELETED } } }, /^Chat room Club has been deleted/],
])("a notice takes the place of the input: %j", async (fields, text) => {
  await show(fields);
  expect(screen.getByRole("status").textContent).toMatch(text);
  expect(document.querySelector("textarea")).toBeNull();
});

// The closing minute still belongs to the working time: 18:00 shows no notice, and 18:01 is the
// first minute that does.
test.each([
  [0, undefined],
  [1, "Messages sent outside of the active hours will be delivered at 09:00."],
])("working time until 18:00, at 18:0%i", async (minute, text) => {
  // Just the date is faked, so that the waiting in `show` still runs on real timers. Months count
  // from 0, so this is 2 March.
  vi.useFakeTimers({ toFake: ["Date"], now: new Date(2026, 2, 2, 18, minute) });
  const working_times = [{ display_start_time: "09:00", display_end_time: "18:00" }];
  await show({ settings: { has_check_working_time: true, working_times } });
  expect(screen.queryByRole("status")?.textContent).toBe(text);
});

test("what is typed is searched after a pause, unless the results were closed meanwhile", async () => {
  await show();
  // Faked after `show`, which needs real timers to wait for the list.
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  const type = (value: string) => fireEvent.change(screen.getByRole("searchbox"), { target: { value } });
  function searchedAfterPause() {
    // Longer than the pause after typing, so a pending search would have started by now.
    act(() => void vi.advanceTimersByTime(3000));
    return selectSearchKeyWord(appStore.getState());
  }

  type("tea");
  expect(searchedAfterPause()).toBe("tea");
  type("teapot");
  // Ends the search while "teapot" is still waiting; the late timer must not bring it back.
  act(() => void appStore.dispatch(endMessageSearch()));
  expect(searchedAfterPause()).toBe("");
});

test("an expired folder stops the scrolling and leaves the input", async () => {
  // The folder comes from the chat store and is found through the group's `parent_id`, so it has
  // to be there under the id "shop".
  getChatStore().createOrUpdateFolders([{ id: "shop", status: FolderStatus.EXPIRED } as GroupFolder]);
  await show({ parent_id: "shop" });
  expect(screen.getByRole("status").textContent).toMatch(/expired/i);
  // The list stays visible but cannot be scrolled, and unlike a finished or deleted chat it keeps
  // its input.
  expect(screen.getByRole("region", { name: /^Messages in / }).style.overflowY).toBe("hidden");
  expect(screen.queryByRole("textbox")).not.toBeNull();
});

test("a chat that the service has yet to create shows its draft until the row comes", async () => {
  const groupDraft = { id: "club", group_type: GroupType.PERSONAL, display_name: "Linh" };
  // The draft is used because its id equals the `groupId` of the chat; with another id it would be
  // ignored.
  appStore.dispatch(changeOptionStatus({ isVisible: false, optionType: DesktopOptionType.GROUP, groupDraft }));
  render(chat());
  await screen.findByRole("region", { name: "Messages in Linh" });
  expect(screen.getByRole("heading").textContent).toBe("Linh");

  // The draft is still in the store, but a stored row goes before it.
  await act(() => createOrUpdateGroups([{ id: "club", display_name: "Club" }]));
  expect(screen.getByRole("heading").textContent).toBe("Club");
});

test("the support chat fetches its detail at each event of its name, for as long as it is shown", () => {
  const supportId = getMySupportGroupId();
  const { rerender } = render(chat(false, supportId));
  dispatchSocketEvent(supportId, {});
  // Changing to another chat removes the listener, so of the two events just the first leads to a
  // fetch.
  rerender(chat());
  dispatchSocketEvent(supportId, {});
  expect(fetchGroupDetail).toHaveBeenCalledExactlyOnceWith(supportId);
});

test("as a screen of its own it fetches for itself, and closing it leaves no dead end", () => {
  render(inApp(<ChatRoute route={{ key: "chat", name: RouteName.CHAT, params: { groupId: "club" } }} />));
  expect(fetchGroupMessages).toHaveBeenCalledWith("club");
  fireEvent.click(screen.getByRole("button", { name: "Close chat" }));
  expect(goToMain).toHaveBeenCalledOnce();
});

/**
 * Stores messages 1 to 3, each at noon of the March day with its number, and opens the route.
 * `parameters` can add to the group id or replace it.
 */
async function openRoute(parameters: Partial<ChatRouteParameters>) {
  await createOrUpdateGroups([{ id: "club", name: "Club" }]);
  const days = [1, 2, 3].map((day) => ({ ...message(day), delivered_at: new Date(2025, 2, day, 12) }));
  await createOrUpdateMessages(days);
  const params = { groupId: "club", ...parameters };
  render(inApp(<ChatRoute route={{ key: "chat", name: RouteName.CHAT, params }} />));
  await screen.findByText("Message 3");
}

test("opened at a message that has yet to be fetched, it jumps there when that comes", async () => {
  const bounce = vi.fn();
  // Removes the listener at the end of the test, since the bus is shared.
  onTestFinished(eventBus.on(AppEvent.BOUNCING_MESSAGE, bounce));
  // Message 4 is not among the three stored, so the jump has to wait for the write below.
  await openRoute({ focusMessage: 4 });
  await createOrUpdateMessages([message(4)]);
  await vi.waitFor(() => expect(bounce).toHaveBeenCalledExactlyOnceWith({ groupId: "club", messageId: 4 }));
});

// Each row gives the tab that the route came from, the label of the button and the index of the
// tab to return to.
test.each([
  [MediaTab.IMAGE, "Return to media", 0],
  [MediaTab.LINK, "Return to link", 2],
  [MediaTab.ALBUM, "Return to Read Message", 3],
])("opened from the storage's tab %s, it offers the way back once", async (tab, name, tabIndex) => {
  await openRoute({ focusMessage: 2, focusMessageFromOutside: tab });
  fireEvent.click(await screen.findByRole("button", { name }));
  const parameters = { groupId: "club", messageId: 2, tabIndex };
  expect(navigate).toHaveBeenCalledExactlyOnceWith(RouteName.GROUP_MEDIA_FILES_SCREEN, parameters);
  // After one use the whole offer is gone, the button to dismiss it included.
  expect(screen.queryByRole("button", { name: /^Return to|^Close$/ })).toBeNull();
});

test("the day stepper goes on from the day that the route names", async () => {
  // Index 1 leads to 2 March, the day of the second of the three messages; one step back is 1
  // March.
  await openRoute({ index: 1 });
  // The selector limits the match to the live region, so the same date elsewhere in the list
  // cannot satisfy it.
  const showsDay = (day: number) =>
    screen.findByText(formatLocalDate(new Date(2025, 2, day)), { selector: "[aria-live]" });
  await showsDay(2);
  fireEvent.click(screen.getByRole("button", { name: translator.t("label_chat_earlier_day") }));
  await showsDay(1);
});
