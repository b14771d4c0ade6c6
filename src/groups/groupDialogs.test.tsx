/** Tests the dialogs with the real operations, database and service. */
import "fake-indexeddb/auto";
import "@tests/support/english";
import { daniel, emma, jihoon, linh, mina } from "@local/service/sample/samplePeople";
import { act, screen, waitFor } from "@testing-library/react";
import { userEvent } from "@testing-library/user-event";
import { setUpClientSession } from "@tests/support/clientSession";
import { closed, press, saveAtThirdPress, shows } from "@tests/support/dialogSteps";
import { pretendLayout } from "@tests/support/pretendLayout";
import { renderWithModals } from "@tests/support/renderWithModals";
import { beforeEach, expect, it, vi } from "vitest";
import { MyActionSheet } from "@/kit/dialogs/MyActionSheet";
import { useIsLoading } from "@/kit/feedback/loading";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { fetchFolderList, fetchGroupDetail, fetchGroupList } from "@/messaging";
import { syncUserProfile } from "@/people";
import type { PickerSettings } from "@/pickers/PickerSettings";
import { groups } from "./feature";
import { FolderEditorMode } from "./folders/FolderEditorMode";

// Vitest moves this call above the imports, so the dialogs already load the replaced module.
vi.mock("@/kit/buttons/usePressGuard");
pretendLayout();

const client = setUpClientSession();
let groupId: string;

/** Replaces the wheels of the time picker. */
function TimePicker({ onTimePickerChange }: PickerSettings) {
  const report = onTimePickerChange as (time: string) => void;
  // Reports before closing, so the field's callback has run by the time the picker is gone.
  const choose = (time: string) => () => {
    report(time);
    modalManager.close(ModalName.MY_CALENDAR_PICKER);
  };
  // Two times are enough: 08:00 equals the usual start and 17:00 differs from it.
  return ["08:00", "17:00"].map((time) => (
    <button key={time} type="button" onClick={choose(time)}>{`Choose ${time}`}</button>
  ));
}

// The chat must exist before the lists are fetched, and the data is there before the modals are
// rendered. Each test then opens its own dialog.
beforeEach(async () => {
  groupId = client.steer.addChat({ memberIds: [mina.id, daniel.id, emma.id] });
  await client.signIn(mina.id);
  await Promise.all([fetchGroupList(), syncUserProfile(mina.id)]);
  renderWithModals(null, {
    ...groups.modals,
    [ModalName.MY_ACTION_SHEET]: MyActionSheet,
    [ModalName.MY_CALENDAR_PICKER]: TimePicker,
  });
});

/**
 * Wrapped in `act` so that React has applied the opening before the test looks at the screen.
 */
const open: typeof modalManager.open = (...opening) => act(() => modalManager.open(...opening));
/**
 * Refused and failed requests count too, which is why three presses of a button leave three bodies
 * here.
 */
const bodiesOf = (path: string) => client.steer.requests(path).map(({ body }) => body);
/**
 * Matches part of the label and toggles: a second call for the same name unticks it.
 */
const tick = (name: string) => press(new RegExp(name), "checkbox");

/**
 * Replaces the former search. An empty text just clears the field.
 */
async function search(text: string): Promise<void> {
  await userEvent.clear(screen.getByRole("searchbox"));
  if (text) await userEvent.type(screen.getByRole("searchbox"), text);
}

/**
 * Lets a message arrive, then saves: first refused, then without a connection, then successfully. Returns what was
 * sent.
 */
async function saveAfterMessage(button: string, path: string, chatId = groupId) {
  // The new message and the fetch update the group's data while the form holds unsaved input,
  // which must survive this.
  client.steer.as(daniel.id).send(chatId, "Meanwhile");
  await act(() => fetchGroupDetail(chatId));
  return saveAtThirdPress(client, button, path);
}

const WHOLE_WEEK = [0, 1, 2, 3, 4, 5, 6];

it("a new group needs a name and a friend, takes one picture, and loses nothing to a failure", async () => {
  open(ModalName.CREATE_GROUP_CHAT_MODAL);
  const name = await screen.findByRole("textbox");
  // A blank name with a friend chosen has to be refused.
  await userEvent.type(name, " ");
  await tick(daniel.name);
  await press("Done");
  await shows("Please fill in all fields.");
  // Unticks Daniel again, so now the name is valid and nobody is chosen. This is the other half of
  // the check, and still nothing may be sent.
  await tick(daniel.name);
  await userEvent.type(name, "Club");
  await press("Done");
  expect(bodiesOf("group/create")).toEqual([]);

  const picker = document.querySelector("input[type=file]") as HTMLInputElement;
  // Without `applyAccept: false` the testing library would filter the video out by the input's
  // `accept`. This way it reaches the app, which must not upload it.
  await userEvent.upload(picker, new File(["film"], "Walk.mp4", { type: "video/mp4" }), { applyAccept: false });
  await tick(daniel.name);
  await tick(emma.name);
  // Emma and Daniel are chosen so far. "All" under this search adds Linh, and "All" under the next
  // one removes Daniel alone, which leaves Emma and Linh in that order.
  await search("thuy");
  await tick("All");
  await search("daniel");
  await tick("All");

  // The name goes out as typed, with its leading blank, and the untouched working time is sent in
  // full with the switch off.
  expect(await saveAfterMessage("Done", "group/create")).toEqual({
    group_type: "NORMAL",
    name: " Club",
    members: [emma.id, linh.id],
    settings: {
      has_check_working_time: false,
      working_times: [{ start_time: "08:00", end_time: "18:00", days_of_week: WHOLE_WEEK, tz: 9, country_code: "KR" }],
    },
  });
  expect(bodiesOf("upload")).toEqual([]);
});

it("working times must differ, and are saved once for the group that was named", async () => {
  open(ModalName.WORKING_TIME_MODAL, { groupId });
  await press("Apply Activation Time", "switch");
  // All days are chosen at first, so this press takes Monday, day 0, away. The request then has
  // the days 1 to 6.
  await press("Mon");
  // 17:00 is accepted. 08:00 would equal the start and is turned down, so the end stays at 17:00.
  for (const time of ["17:00", "08:00"]) {
    await press(/End Time/);
    await press(`Choose ${time}`);
  }
  expect(await saveAfterMessage("Apply", "group/update")).toMatchObject({
    group_id: groupId,
    settings: {
      has_check_working_time: true,
      working_times: [{ start_time: "08:00", end_time: "17:00", days_of_week: WHOLE_WEEK.slice(1) }],
    },
  });

  open(ModalName.WORKING_TIME_MODAL, { groupId });
  // Waits until the reopened form shows the saved end.
  await screen.findByRole("button", { name: /End Time.*17:00/ });
  // With the first request held back, the second button is pressed while saving is under way. It
  // must add nothing: three requests from before and one now make four.
  const held = client.steer.hold("group/update");
  await press("Apply");
  await press("Save");
  held.release();
  await closed();
  expect(bodiesOf("group/update")).toHaveLength(4);
});

it("a translation setting is kept beside the others, and does not move when it is refused", async () => {
  open(ModalName.GROUP_TRANSLATE_SETTING_MODAL, { groupId });
  await press("Receive Translation", "switch");
  await tick("Translate sent messages");
  // The checked box shows that the service has accepted the change, so the dropped connection
  // below hits the next one.
  await screen.findByRole("checkbox", { checked: true });
  client.steer.drop("member/update-translate-setting");
  await tick("Send Translation");
  await shows(/Cannot connect/);
  // The box has not moved, and the stored setting below still has the received direction off.
  screen.getByRole("checkbox", { name: "Send Translation", checked: false });
  expect(client.steer.member(groupId, mina.id)?.translateSetting).toEqual({
    apply_translate_message: true,
    apply_translate_sent_message: true,
    apply_translate_received_message: false,
  });

  // Changed at the service directly, as if on a second device. It turns the sent direction off,
  // while this dialog had turned it on.
  const fromOtherDevice = { apply_translate_message: true, apply_translate_sent_message: false };
  const change = { group_id: groupId, translate_setting: fromOtherDevice };
  client.steer.as(mina.id).post("/chat/v1/member/update-translate-setting", change);
  await tick("Send Translation");
  await screen.findByRole("checkbox", { name: "Send Translation", checked: true });
  // The tick for the received direction is added to the other device's values; the sent direction
  // stays off and is not restored from the older screen.
  expect(client.steer.member(groupId, mina.id)?.translateSetting).toEqual({
    ...fromOtherDevice,
    apply_translate_received_message: true,
  });
});

it("somebody who was removed can be invited again", async () => {
  open(ModalName.MEMBER_LIST_MODAL, { groupId });
  await press(new RegExp(daniel.name));
  await press("Change Permissions");
  screen.getByRole("radio", { name: /Regular Member/, checked: true });
  expect(screen.queryByRole("radio", { name: /Inactive/ })).toBeNull();
  // Closes the permission choice without changing Daniel's role.
  await userEvent.keyboard("{Escape}");
  await press(new RegExp(emma.name));
  await press("Remove from group");
  await screen.findByText("2 member(s)");
  await act(() => fetchGroupDetail(groupId));

  await press("Add member to group");
  await tick(emma.name);
  // A missing name proves something only after loading has ended. Daniel is still a member and
  // must not be offered, whereas Emma, who was removed, is.
  await waitFor(() => expect(useIsLoading.getState()).toBe(false));
  expect(screen.queryByRole("checkbox", { name: new RegExp(daniel.name) })).toBeNull();
  await search("thuy");
  await tick(linh.name);
  expect(await saveAfterMessage("Done", "member/add")).toEqual({ group_id: groupId, members: [emma.id, linh.id] });
});

// Each row holds the words for the title, whether Mina becomes an admin, and the member whose
// sheet is opened.
it.each([
  ["the owner, to an admin", true, daniel],
  ["anybody, to a plain member", false, emma],
])("only the profile is offered of %s", async (_, isAdmin, member) => {
  // Daniel comes first and is the owner here, so the signed-in Mina is a plain member until he
  // promotes her.
  const id = client.steer.addChat({ memberIds: [daniel.id, mina.id, emma.id] });
  if (isAdmin) client.steer.as(daniel.id).post("/chat/v1/member/promote", { group_id: id, members: [mina.id] });
  await fetchGroupList();
  open(ModalName.MEMBER_LIST_MODAL, { groupId: id });
  await press(new RegExp(member.name));
  screen.getByText("View Profile");
  expect(screen.queryByText(/Remove from group|Change Permissions/)).toBeNull();
  // Adding members is offered to the admin and not to the plain member.
  expect(screen.queryByLabelText("Add member to group") !== null).toBe(isAdmin);
});

it("the member list and its sheet close when their group leaves this device", async () => {
  open(ModalName.MEMBER_LIST_MODAL, { groupId });
  await press(new RegExp(daniel.name));
  // Leaves through the service, not through the dialog, so the app learns of it with the next
  // fetch of the list.
  client.steer.as(mina.id).post("/chat/v1/member/leave", { group_id: groupId });
  await act(fetchGroupList);
  await closed();
});

/**
 * Opens the editor after the folder list is fetched but before the group list is, to see that
 * editing is not offered too early. Returns the folder's id once its name is shown.
 */
async function openFolder(staffIds: string[]): Promise<string> {
  const id = client.steer.addFolder({ name: "Shop", feeType: "PAID", staffIds, customerIds: [] });
  await fetchFolderList();
  open(ModalName.CREATE_CHANNEL_MODAL, { groupId: id, screenType: FolderEditorMode.EDIT });
  await screen.findByText("Edit Channel");
  // The member rows are still missing.
  expect(screen.queryByRole("button", { name: "Edit" })).toBeNull();
  await act(fetchGroupList);
  await screen.findByDisplayValue("Shop");
  return id;
}

it("a folder keeps what was typed through a search and failures, and its next editing starts from the save", async () => {
  // The default satisfies the type, since an element taken from an array may be undefined.
  const [stranger = ""] = client.steer.addPeople(1);
  const id = await openFolder([mina.id, daniel.id, stranger]);
  await userEvent.type(screen.getByDisplayValue("Shop"), "s");
  // The first press adds a greeting that takes the typed text. The second adds one that stays
  // empty, and the request must contain "Hello" alone.
  await press("Add Greeting Message");
  await userEvent.keyboard("Hello");
  await press("Add Greeting Message");
  // Mina's own tick changes nothing: she is still in the request. Daniel is unticked, Jihoon is
  // found by search and added, and the stranger stays without being touched.
  await tick(mina.name);
  await tick(daniel.name);
  await search("지훈");
  await tick(jihoon.name);
  expect(await saveAfterMessage("Edit", "group-folder/update", id)).toEqual({
    group_id: id,
    name: "Shops",
    members: [mina.id, stranger, jihoon.id],
    suggestions: ["Hello"],
  });

  // The second editing must start from the saved three members, with Daniel unticked, and not from
  // the input of the first.
  open(ModalName.CREATE_CHANNEL_MODAL, { groupId: id, screenType: FolderEditorMode.EDIT });
  await screen.findByText("Selected: 3");
  await screen.findByRole("checkbox", { name: new RegExp(daniel.name), checked: false });
  // Ticking everybody raises the count from 3 to 6. Unticking goes further back than 3: the
  // request below has Mina alone, so the stranger is gone as well.
  await tick("All Members");
  screen.getByText("Selected: 6");
  await tick("All Members");
  await press("Delete");
  await press("Edit");
  await closed();
  // Index 3 is the fourth request, after the three presses of the first save. With the greeting
  // deleted, `suggestions` is an empty text and not an empty list.
  expect(bodiesOf("group-folder/update")[3]).toMatchObject({ members: [mina.id], suggestions: "" });
});

it("a consultant can only read the folder", async () => {
  // Daniel is listed first this time, so Mina is on the staff without owning the folder.
  await openFolder([daniel.id, mina.id]);
  // Waits for the member rows, so that the missing controls below are not just still loading.
  await screen.findByText(daniel.name);
  expect(screen.getByDisplayValue("Shop")).toHaveProperty("disabled", true);
  for (const role of ["checkbox", "searchbox"]) expect(screen.queryByRole(role)).toBeNull();
  expect(screen.queryByRole("button", { name: /Edit|Delete|Add/ })).toBeNull();
});

it("the editor of a folder closes when the folder is deleted on another device", async () => {
  const id = await openFolder([mina.id]);
  await screen.findByDisplayValue("Shop");
  // Deleted at the service; the editor closes when the fetched folder list no longer has it.
  client.steer.as(mina.id).post("/chat/v1/group-folder/delete", { group_id: id });
  await act(fetchFolderList);
  await closed();
});

it("a new folder needs a name", async () => {
  open(ModalName.CREATE_CHANNEL_MODAL, { screenType: FolderEditorMode.CREATE });
  // Refused for the missing name. The single request at the end shows that this press sent
  // nothing.
  await press("Create");
  await shows("Please enter the channel name.");
  await userEvent.type(screen.getByRole("textbox"), "Orders");
  await tick(emma.name);
  await press("Create");
  await closed();
  // Mina is a member without being ticked, and comes before Emma.
  expect(bodiesOf("group-folder/create")).toEqual([{ name: "Orders", members: [mina.id, emma.id], suggestions: "" }]);
});
