/** Tests the panel and the storage with the real operations, database and service. */
import "fake-indexeddb/auto";
import "@tests/support/english";
import { daniel, emma, mina } from "@local/service/sample/samplePeople";
import { act, screen, waitFor, within } from "@testing-library/react";
import { userEvent } from "@testing-library/user-event";
import { setUpClientSession } from "@tests/support/clientSession";
import { press } from "@tests/support/dialogSteps";
import { pretendLayout } from "@tests/support/pretendLayout";
import { renderWithModals } from "@tests/support/renderWithModals";
import type { ReactNode } from "react";
import { beforeEach, expect, it, vi } from "vitest";
import { getPersonalGroupId } from "@/database/records/chatIds";
import type { GroupPatch } from "@/database/records/Group";
import { FolderStatus } from "@/database/records/GroupFolder";
import { GroupStatus } from "@/database/records/GroupStatus";
import { GroupType } from "@/database/records/GroupType";
import { MemberRole } from "@/database/records/MemberRole";
import * as groupsRepository from "@/database/repositories/groups";
import { createOrUpdateGroups, deleteGroups } from "@/database/repositories/groups";
import { getMessage } from "@/database/repositories/messageQueries";
import { createOrUpdateMessages } from "@/database/repositories/messages";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { appStore } from "@/foundation/state/appStore";
import { changeOptionStatus, DesktopOptionType, selectCoveredGroupId } from "@/foundation/state/desktopSlice";
import { openSidePanel } from "@/foundation/state/openSidePanel";
import { groups } from "@/groups/feature";
import { MyAlertDialog } from "@/kit/dialogs/MyAlertDialog";
import { MyInputModal } from "@/kit/dialogs/MyInputModal";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { fetchGroupList, fetchGroupMessages, getChatStore } from "@/messaging";
import { SidePanel } from "./SidePanel";

// Vitest lifts this call above the imports, so the components already get the mocked press guard
// when they are loaded.
vi.mock("@/kit/buttons/usePressGuard");
pretendLayout();

const client = setUpClientSession();
/**
 * The tests also answer alerts and type into the input dialog, so these two are added to the group
 * feature's own modals. An entry that stands later replaces one of the same name.
 */
const MODALS = { ...groups.modals, [ModalName.ALERT]: MyAlertDialog, [ModalName.MY_INPUT_MODAL]: MyInputModal };
/**
 * Set anew before each test. The helpers below read it when they are called, so they must not run
 * while the tests are still being collected.
 */
let groupId: string;

// The order matters: the chat is added to the service first, then the user signs in, and only then
// is the list fetched, which brings the chat into the local database.
beforeEach(async () => {
  groupId = client.steer.addChat({ name: "Studio", memberIds: [mina.id, daniel.id, emma.id] });
  await client.signIn(mina.id);
  await fetchGroupList();
  // The second id shows later whether closing clears the whole selection or just this group.
  getChatStore().setSelectedGroups(["other", groupId]);
});

const coveredId = () => selectCoveredGroupId(appStore.getState());
/**
 * Writes straight to the local database, without a request to the service. The id stands after the
 * patch, so a patch cannot redirect the write to another group.
 */
const change = (patch: Partial<GroupPatch>) => createOrUpdateGroups([{ ...patch, id: groupId }]);
/**
 * Searches only inside the alert, so that a button of the same name in the panel behind it cannot
 * be pressed by mistake.
 */
const answer = async (name: string) =>
  userEvent.click(within(await screen.findByRole("alertdialog")).getByRole("button", { name }));

const draw = (page: ReactNode) => renderWithModals(page, MODALS);

/**
 * Puts the id into the store, where coveredId() reads it, before it draws the panel. Tests can
 * then check closing in the state as well as on the screen.
 */
function show(id = groupId): void {
  openSidePanel(id);
  draw(<SidePanel group={id} isFocus />);
}

const { NORMAL, PERSONAL, OPEN_CHAT, SUPPORT_FOLDER, CALENDAR_EVENT, MYSELF } = GroupType;
const { OWNER, ADMIN, MEMBER } = MemberRole;
/**
 * The order of the keys is the order of the words in the table below, because the offers found are
 * compared as a list. A string must match the whole name of a button, while the pattern for the
 * time matches only its beginning.
 */
const OFFERS = {
  edit: "Choose a group picture",
  link: "Chat Room Link",
  add: "Add",
  time: /^Activation Time/,
  store: "Show my store in my chatroom",
  spam: "Members Marked as Spam",
  leave: "Leave",
  block: "Block",
  end: "Close chat room",
  delete: "Delete",
};

// In a support folder, the role in the folder counts apart from the role in the group. The group's
// owner with an empty folder record is offered "store" and "leave", while a plain member who owns
// the folder gets "end" and "delete". Once that folder is deleted, "link", "add" and "delete" fall
// away and "time end" remains.
it.each([
  [NORMAL, OWNER, undefined, "edit link add time store leave delete"],
  [NORMAL, ADMIN, undefined, "edit link add time leave"],
  [NORMAL, MEMBER, undefined, "link add time leave"],
  [PERSONAL, OWNER, undefined, "link add time store leave block"],
  [OPEN_CHAT, OWNER, undefined, "edit add time store spam leave delete"],
  [MYSELF, OWNER, undefined, "link add"],
  [CALENDAR_EVENT, OWNER, undefined, "link add time store delete"],
  [CALENDAR_EVENT, MEMBER, undefined, "link time leave"],
  [SUPPORT_FOLDER, OWNER, {}, "link add time store leave"],
  [SUPPORT_FOLDER, MEMBER, { role: OWNER }, "link add time end delete"],
  [SUPPORT_FOLDER, MEMBER, { role: OWNER, status: FolderStatus.DELETED }, "time end"],
])("in a %s chat, a %s with the folder %o is offered: %s", async (group_type, role, group_folder, offered) => {
  await change({ group_type, role, group_role: { id: role, role }, data: { group_folder } });
  show();
  // The queries below do not wait, and a button that is not drawn yet would count as not offered.
  // So the panel must be there first.
  await screen.findByRole("button", { name: "Members" });
  // Gives undefined for a missing button and false for a disabled one; both count as not offered.
  const isOffered = (name: string | RegExp) => screen.queryByRole("button", { name })?.matches(":enabled");
  expect(Object.entries(OFFERS).flatMap(([offer, name]) => (isOffered(name) ? offer : []))).toEqual(offered.split(" "));
});

// Five attempts with one field: a blank name, an error from the service, a lost connection, a
// failed local write, and at last a success.
it("opens a rename again with the typed name until it has gone through", async () => {
  show();
  await press("Studio");
  await userEvent.clear(screen.getByRole("textbox"));
  await userEvent.keyboard(" {Enter}");
  expect(screen.getByRole<HTMLInputElement>("textbox").value).toBe(" ");
  expect(client.steer.requests("group/update")).toEqual([]);

  client.steer.fail("group/update", { code: 400, message: "Not now." });
  // The blank of the first attempt is still in the field, so its value is now " Atelier". The trim
  // option further down lets it match as "Atelier".
  await userEvent.type(screen.getByRole("textbox"), "Atelier{Enter}");
  await within(await screen.findByRole("dialog")).findByText("Not now.");
  client.steer.drop("group/update");
  await press("OK");
  await screen.findByText(/connect|network/i);
  // The failure of a write has no message.
  vi.spyOn(groupsRepository, "createOrUpdateGroups").mockResolvedValueOnce(false);
  // The request goes through this time, but the write to the database reports false, and the
  // dialog has to come back with the name.
  await press("OK");
  await screen.findByDisplayValue("Atelier", { trim: true });
  // The spy replaced a single call. From here on the real function runs again, so this attempt
  // really stores the name.
  await press("OK");
  await screen.findByRole("button", { name: "Atelier" });
  expect(modalManager.isShowingModal()).toBe(false);
});

it("keeps a picture that could not be saved until it has gone through", async () => {
  show();
  await screen.findByRole("button", { name: OFFERS.edit });
  client.steer.drop("group/update");
  // A file input has no ARIA role to search by, hence the selector.
  const picker = document.querySelector("input[type=file]") as HTMLInputElement;
  await userEvent.upload(picker, new File(["hills"], "Hills.png", { type: "image/png" }));
  await screen.findByText(/connect|network/i);
  await press("Save");
  const sent = () => client.steer.requests("group/update").map(({ body }) => body.avatar);
  // The lost request is listed too, so two pictures mean one failed attempt and one by "Save",
  // without choosing the file again.
  await waitFor(() => expect(sent()).toEqual([expect.any(String), expect.any(String)]));
});

it.each([
  ["Delete", "group/delete"],
  ["Leave", "member/leave"],
])("after %s, panel and windows close only when the service has agreed", async (row, path) => {
  show();
  // Only the first request is lost; the second attempt below reaches the service.
  client.steer.drop(path);
  await press(row);
  await answer("Confirm");
  await screen.findByText(/connect|network/i);
  expect([coveredId(), getChatStore().selectedGroups]).toEqual([groupId, ["other", groupId]]);

  // Dismisses the alert about the failure before the row is pressed again.
  await answer("OK");
  await press(row);
  await answer("Confirm");
  // The selection is empty although "other" was in it too, so all selected chats are closed, not
  // just this one.
  await waitFor(() => expect([coveredId(), getChatStore().selectedGroups]).toEqual([undefined, []]));
});

// useShownGroup treats both as gone: a locked row still exists but is withheld, and a deleted one
// leaves an empty result for an id that was stored before. The changes are functions because the
// table is built before groupId is set.
it.each([
  ["is locked", () => change({ is_lock: true })],
  ["leaves this device", () => deleteGroups([groupId])],
])("closes when its group %s", async (_, happen) => {
  show();
  // The row must have been shown once before the change, otherwise the test would not cover a
  // group that disappears.
  await screen.findByText("Studio");
  await act(happen);
  await waitFor(() => expect(coveredId()).toBeUndefined());
  expect(screen.queryByText("Studio")).toBeNull();
});

it("asks to reopen a finished chat instead of adding to it", async () => {
  await change({ status: GroupStatus.TEMPORARILY_FINISHED });
  show();
  await press("Add");
  await answer("Reopen conversation");
  await waitFor(() => expect(client.steer.requests("group/reopen")[0]?.body).toEqual({ group_id: groupId }));
  expect(modalManager.isOpen(ModalName.ADD_MEMBER_TO_GROUP_MODAL)).toBe(false);
});

it("shows the draft of a chat in which nobody has written, and can block its partner", async () => {
  const id = getPersonalGroupId(mina.id, emma.id);
  const groupDraft = { id, group_type: PERSONAL, display_name: "Emma's draft" };
  // The draft must be in the store before the panel opens. useShownGroup takes it because no row
  // exists for this chat and the draft's id equals the panel's.
  appStore.dispatch(changeOptionStatus({ isVisible: false, optionType: DesktopOptionType.USER, groupDraft }));
  show(id);
  await screen.findByText("Emma's draft");
  await press("Block");
  await answer("Accept");
  await screen.findByText("Blocked Members");
  expect(screen.queryByRole("button", { name: /^(Block|Poll)$/ })).toBeNull();

  // The row that had the focus was removed.
  await waitFor(() => expect(document.activeElement).toBe(screen.getByRole("complementary")));
  // The key goes to the element that has the focus, which is the panel itself by now.
  await userEvent.keyboard("{Escape}");
  expect(coveredId()).toBeUndefined();
});

it("counts what was sent and not recalled, and lists links under their messages' days, also as a dialog", async () => {
  const other = client.steer.as(daniel.id);
  const sendFiles = (type: string, count: number) =>
    other.send(groupId, "", { type, content: { files: Array(count).fill(client.steer.addPicture()) } });
  const sendLink = (url: string) => other.send(groupId, url, { content: { message: url, webContent: { url } } });
  // Together with the single picture below this makes 21, one more than the 20 that are shown
  // without "See more".
  sendFiles("MEDIA", 20);
  sendFiles("DOCUMENT", 3);
  const last = sendFiles("MEDIA", 1);
  const link = sendLink("https://kept.example");
  other.recall(groupId, sendLink("https://recalled.example").message_id);
  await fetchGroupMessages(groupId);
  // Changes one stored message and keeps its other fields. If the message is not stored, nothing
  // happens.
  const rewrite = async (messageNumber: number, patch: object) => {
    const [row] = await getMessage(groupId, messageNumber);
    if (row) await createOrUpdateMessages([{ ...row, ...patch }]);
  };
  // Months count from 0, so this is January 5. The link has no date of its own, so toStored() uses
  // this one and the day heading is predictable.
  await rewrite(link.message_id, { delivered_at: new Date(2024, 0, 5) });

  draw(null);
  act(() => modalManager.open(ModalName.CHAT_OPTION_MODAL, { groupId }));
  for (const name of ["Photo/Video (21)", "See more (+1)", "File (3)"]) await screen.findByRole("button", { name });
  // Recalling the message with one picture leaves 21 - 1 = 20. Only the stored row changes, so the
  // count must follow from observing the database.
  await act(() => rewrite(last.message_id, { is_recalled: true }));
  await screen.findByRole("button", { name: "Photo/Video (20)" });
  expect(screen.queryByText(/See more/)).toBeNull();

  await press("Link (1)");
  // The storage starts on its first tab. Waiting for it also makes sure that the listener for the
  // event below is registered.
  await screen.findByRole("tab", { name: "Media", selected: true });
  // Index 2 is the third entry of the storage's tabs, the links.
  act(() => eventBus.emit(AppEvent.SWIPE_FINISHED, 2));
  // The text is compared as a whole, so the recalled link would be noticed here.
  expect((await screen.findByRole("tabpanel")).textContent).toBe("01/05/2024https://kept.example");
  await press("Back");
  expect(modalManager.getStack().map(({ name }) => name)).toEqual([ModalName.CHAT_OPTION_MODAL]);
});
