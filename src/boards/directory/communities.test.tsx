/** Tests the tab and its forms with the real operations, database and service. */
import "fake-indexeddb/auto";
import "@tests/support/english";
import type { ChatPlan } from "@local/service/sample/addChat";
import { daniel, mina } from "@local/service/sample/samplePeople";
import { act, fireEvent, screen, waitFor, within } from "@testing-library/react";
import { userEvent } from "@testing-library/user-event";
import { setUpClientSession } from "@tests/support/clientSession";
import { closed } from "@tests/support/dialogSteps";
import { pretendLayout } from "@tests/support/pretendLayout";
import { renderWithModals } from "@tests/support/renderWithModals";
import type { ReactNode } from "react";
import { beforeEach, expect, test, vi } from "vitest";
import { CreateOpenChatForm } from "@/boards/creation/CreateOpenChatForm";
import { OpenChatOverview } from "@/boards/joining/OpenChatOverview";
import { openOverview } from "@/boards/joining/openOverview";
import { CreateAnonymousProfile } from "@/boards/profiles/CreateAnonymousProfile";
import { OpenChatSettingForm } from "@/boards/settings/OpenChatSettingForm";
import type { GroupPatch } from "@/database/records/Group";
import { getGroup } from "@/database/repositories/groups";
import { md5 } from "@/formats/digest";
import { MyActionSheet } from "@/kit/dialogs/MyActionSheet";
import { useToast } from "@/kit/feedback/toasts";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { fetchGroupList, leaveGroup } from "@/messaging";
import { syncUserProfile } from "@/people";
import { FileService } from "@/services/api/FileService";
import { OpenChatScreen } from "./OpenChatScreen";
import { SearchOpenChatFilter } from "./SearchOpenChatFilter";

// Vitest lifts this call above the imports, so the buttons get the replaced module although the
// line stands below them.
vi.mock("@/kit/buttons/usePressGuard");
pretendLayout();

/** Any number of times, because strict mode makes a view fetch twice at the mount. */
const ALWAYS = { times: Infinity };
/**
 * Fragments of request paths, used to steer the answers and to look up what was sent.
 */
const POPULAR = "group/popular-open-chat";
const JOIN = "member/join-open-chat";
const PROFILES = "get-list-profile-anonymous";

const client = setUpClientSession();
/**
 * The bodies are in the order of sending: `at(-1)` is the latest request, and an empty array
 * proves that none has left.
 */
const bodies = (path: string) => client.steer.requests(path).map(({ body }) => body);
/**
 * Takes the last match, because stacked dialogs can have buttons of the same name, such as "Join
 * Group" or "Save", and the dialog on top comes last in the document.
 */
const press = async (name: string | RegExp, role = "button") =>
  userEvent.click((await screen.findAllByRole(role, { name })).at(-1) as HTMLElement);
/**
 * Sets the whole text with one change event, not key by key.
 */
const type = async (name: string | RegExp, value: string) =>
  fireEvent.change(await screen.findByPlaceholderText(name), { target: { value } });
/**
 * A modal can appear in a test only if its form is registered here. Without a page, the test opens
 * the modals itself.
 */
const show = (page: ReactNode = null) =>
  renderWithModals(page, {
    [ModalName.CREATE_OPEN_GROUP_MODAL]: CreateOpenChatForm,
    [ModalName.OVERVIEW_OPEN_CHAT_MODAL]: OpenChatOverview,
    [ModalName.CREATE_ANONYMOUS_MODAL]: CreateAnonymousProfile,
    [ModalName.SEARCH_OPEN_CHAT_FILTER_MODAL]: SearchOpenChatFilter,
    [ModalName.SETTING_OPEN_CHAT_MODAL]: OpenChatSettingForm,

    [ModalName.MY_ACTION_SHEET]: MyActionSheet,
  });

/**
 * The signed-in user is no member unless `memberIds` says so. `info` is merged field by field
 * after `plan`, so `{ info: { max_member: 1 } }` changes the limit and keeps the country, the
 * topic and the permission for anonymous profiles.
 */
const addCommunity = (name: string, plan: Partial<ChatPlan> = {}) =>
  client.steer.addChat({
    type: "OPEN_CHAT",
    name,
    memberIds: [daniel.id],
    ...plan,
    info: { country: "KR", topic: "LOVE", max_member: 10, allow_anonymous_account: true, ...plan.info },
  });
/**
 * Creates the profile directly at the service, so the client learns of it by fetching the list.
 */
const addMask = () =>
  client.steer.as(mina.id).post("/social/v1/profile-anonymous/create", { name: "Heron" }) as { id: string };
/**
 * Opens the overview with a fresh public detail, as a user outside the community would receive it.
 */
const openCommunity = (group_id: string) =>
  act(() => openOverview(client.steer.as(mina.id).post("/chat/v1/group/detail-public", { group_id }) as GroupPatch));
function showOverview(groupId: string) {
  show();
  openCommunity(groupId);
}

beforeEach(async () => {
  // Lets views call `scrollTo` without any layout behind it.
  HTMLElement.prototype.scrollTo = () => {};
  // Failures caused on purpose would fill the output. React's own warnings vanish too, so take
  // this out while looking into a failing test.
  vi.spyOn(console, "error").mockImplementation(() => {});
  await client.signIn(mina.id);
});

test("the answer to an earlier filter is dropped, and a sub-topic is sent under its topic only", async () => {
  addCommunity("Anglers", { info: { topic: "HOBBY", sub_topic: "FISHING" } });
  addCommunity("Traders", { info: { topic: "BUSINESS" } });
  show(<OpenChatScreen />);
  await screen.findByText("Traders");
  await press("Hobbies", "radio");
  await waitFor(() => expect(screen.queryByText("Traders")).toBeNull());

  // Keeps back the answer for the sub-topic, so that it is still under way when the topic changes
  // again.
  const late = client.steer.hold(POPULAR);
  await press("Fishing", "radio");
  // Without this wait the topic could change before the request has left, and there would be no
  // late answer to drop.
  await late.arrived;
  expect(bodies(POPULAR).at(-1)).toMatchObject({ topic: "HOBBY", sub_topic: "FISHING", page_number: 1 });
  await press("Business", "radio");
  await screen.findByText("Traders");
  // `chooseTopic` does not clear the sub-topic, so this checks that the request leaves it out.
  expect(bodies(POPULAR).at(-1)).not.toHaveProperty("sub_topic");

  late.release();
  // Succeeds when the search runs out of time. The late answer gets 300 ms to appear; a look
  // directly after the release would come too early to notice it.
  await expect(screen.findByText("Anglers", {}, { timeout: 300 })).rejects.toThrow();
});

test("odd values in a card take neither the list nor the overview down", async () => {
  // Objects and arrays in place of texts and numbers. The answer below adds null entries among the
  // groups and members, and a distance given as text.
  const info = { description: {}, max_member: [], country: {}, enable_location: true };
  const members = [null, { role: "OWNER", user: { name: {}, avatar: [] } }];
  client.steer.answer(
    POPULAR,
    { groups: [null, { id: "odd", name: "Odd", info, members, distance: { distanceKm: "1.204" } }] },
    ALWAYS,
  );
  show(<OpenChatScreen />);
  // The pattern needs name and distance in one button, so it also shows that the distance "1.204"
  // was read and rounded to 1.2.
  await press(/Odd.*1\.2 km/);
  await screen.findByRole("button", { name: "Join Group" });
});

test("a late list of own communities does not revive one that was left", async () => {
  const left = addCommunity("Left", { memberIds: [daniel.id, mina.id] });
  await fetchGroupList();
  // Added after the fetch, so the client does not know it yet. Finding "Kept" at the end proves
  // that a late list was really taken in.
  addCommunity("Kept", { memberIds: [daniel.id, mina.id] });
  // One hold for each of the two fetches at the mount.
  const late = [client.steer.hold("my-open-chat-groups"), client.steer.hold("my-open-chat-groups")];
  show(<OpenChatScreen />);
  // Both requests must have reached the service before the user leaves, or their answers would not
  // be outdated.
  await Promise.all(late.map(({ arrived }) => arrived));
  await act(() => leaveGroup(left));
  // Dropped, because a fetch of the group list would hide the fault that this test looks for.
  client.steer.drop("group/list", ALWAYS);
  for (const { release } of late) release();

  await within(screen.getByRole("group", { name: "My communities" })).findByText("Kept");
  // Asks the database, since a revived community would be stored there again.
  expect(await getGroup(left)).toBeNull();
});

test("nobody joins without a list of profiles, and a second try keeps the chosen one", async () => {
  const mask = addMask();
  client.steer.fail(PROFILES, { code: 500, message: "No profiles today." }, ALWAYS);
  showOverview(addCommunity("Anglers"));
  await press("Join Group");
  await screen.findByText("No profiles today.");
  // The failed list must show its message without opening the sheet in which a profile is chosen.
  expect(modalManager.isOpen(ModalName.MY_ACTION_SHEET)).toBe(false);

  client.steer.clearFaults();
  // Refuses one joining; the next attempt goes through.
  client.steer.fail(JOIN, { code: 400, message: "Not now." });
  await press("Join Group");
  await press(/Heron/, "radio");
  await press("Join Group");
  await screen.findByText("Not now.");
  await press("Join Group");
  // The profile chosen before the refusal is still checked, though nobody has pressed it again.
  await screen.findByRole("radio", { name: /Heron/, checked: true });
  await press("Join Group");
  await closed();
  // Two requests, the refused and the accepted one, and both carry the chosen profile.
  expect(bodies(JOIN).map(({ profile_id }) => profile_id)).toEqual([mask.id, mask.id]);
});

test("with no profile chosen no request leaves", async () => {
  // The answer has a single profile and marks none as the default, so nothing is checked
  // beforehand.
  client.steer.answer(PROFILES, { profile_anonymous_list: [{ id: "mask", name: "Heron" }] }, ALWAYS);
  showOverview(addCommunity("Anglers"));
  await press("Join Group");
  await screen.findByRole("radio", { name: /Heron/, checked: false });
  await press("Join Group");
  await screen.findByText("You must select a profile before entering the chat room.");
  expect(bodies(JOIN)).toEqual([]);
});

test("a full community cannot be joined, a member is not asked to, and one without masks offers none", async () => {
  // Without this profile, the last check, that "Heron" is not offered, would prove nothing.
  addMask();
  // Its single member already fills it, as the limit is 1.
  showOverview(addCommunity("Full", { info: { max_member: 1 } }));
  expect(await screen.findByRole("button", { name: "Join Group" })).toHaveProperty("disabled", true);

  showOverview(addCommunity("Mine", { memberIds: [daniel.id, mina.id] }));
  // Wait for the overview first: before it is drawn, the button would be missing anyway.
  await screen.findAllByRole("heading", { name: "Mine" });
  expect(screen.queryByRole("button", { name: "Join Group" })).toBeNull();

  showOverview(addCommunity("Plain", { info: { allow_anonymous_account: false } }));
  await press("Join Group");
  await screen.findAllByText("Only the default profile can join this chat room.");
  expect(screen.queryByText("Heron")).toBeNull();
});

test("a listing from before the joining offers no second one, not even for a moment", async () => {
  const id = addCommunity("Anglers", { memberIds: [daniel.id, mina.id] });
  await fetchGroupList();
  show();
  // An outdated listing with one member, while the service counts two and the client has already
  // stored the group as its own.
  act(() => openOverview({ id, name: "Anglers", total_members: 1, info: { max_member: 10 } }));
  // Deliberately without waiting, to catch the state before the fresh detail has come.
  expect(screen.queryByRole("button", { name: "Join Group" })).toBeNull();
  // The count of 2 can only come from the fetched detail, so the next check sees the updated
  // overview.
  await screen.findByText(/2\/10/);
  expect(screen.queryByRole("button", { name: "Join Group" })).toBeNull();
  expect(document.activeElement).toBe(screen.getByRole("dialog"));
});

test("founding outlasts a failed upload and a lost request, uploads once, and keeps the digest out of the store", async () => {
  // The first upload fails, and later ones return the picture.
  const upload = vi
    .spyOn(FileService, "uploadFiles")
    .mockRejectedValueOnce(new Error())
    .mockResolvedValue([client.steer.addPicture()] as never);
  show();
  act(() => modalManager.open(ModalName.CREATE_OPEN_GROUP_MODAL));
  await type(/Community name/, "Anglers");
  // The default profile has to be chosen before the form can be sent.
  await screen.findByRole("radio", { name: /Mina/, checked: true });
  await userEvent.upload(
    document.querySelector("input[type=file]") as HTMLElement,
    new File(["x"], "Lake.png", { type: "image/png" }),
  );
  await press("Set Entrance Password", "switch");
  await type("Enter Password", "secret");
  await press("Create");
  await screen.findByText("Passwords do not match.");
  expect(document.activeElement).toBe(screen.getByPlaceholderText(/Confirm password/));
  await type(/Confirm password/, "secret");

  await press("Create");
  await screen.findByText(/Lake\.png/);
  // As long as the picture is not uploaded, no founding is requested.
  expect(bodies("group/create")).toEqual([]);

  // This time the upload succeeds and the founding request is lost.
  client.steer.drop("group/create");
  await press("Create");
  await screen.findByText(/connect|network/i);

  // The answer contains the digest of the password, which the last check requires to be gone from
  // the stored settings.
  client.steer.answer("group/create", { id: "new", settings: { is_has_password: true, password: md5("secret") } });
  await press("Create");
  await closed();
  // The four presses of "Create" make two uploads: the first stops at the passwords, the second
  // upload attempt fails, no, the picture is sent again on the third press, and the fourth reuses
  // it.
  expect(upload).toHaveBeenCalledTimes(2);
  expect(bodies("group/create").at(-1)).toMatchObject({
    name: "Anglers",
    profile_id: mina.id,
    settings: { password: md5("secret") },
  });
  // `toEqual` is strict about extra fields, so a stored digest would fail here.
  expect((await getGroup("new"))?.settings).toEqual({ is_has_password: true });
});

/** Saves a new profile, and goes on before the answer. */
async function saveMaskAndGoOn({ beforeActing = true } = {}) {
  // With `beforeActing` the service has not yet created the profile while the request is held.
  // With `false` it has, and just the answer is late.
  const held = client.steer.hold("profile-anonymous/create", { beforeActing });
  await press("Add Multi-profile");
  // The form underneath can have a field with the same placeholder, so the last one is meant.
  fireEvent.change(screen.getAllByPlaceholderText(/Community name/).at(-1) as HTMLElement, {
    target: { value: "Heron" },
  });
  await press("Save");
  // The form may close only after the request has left, or nothing would be under way. The caller
  // then decides whether to release or drop it.
  await held.arrived;
  act(() => modalManager.close(ModalName.CREATE_ANONYMOUS_MODAL));
  return held;
}

const NO_PROFILE = "You must select a profile before entering the chat room.";

test("nobody founds a community under the real name while the new profile is being saved, or after that failed", async () => {
  const openForm = () => act(() => modalManager.open(ModalName.CREATE_OPEN_GROUP_MODAL));
  show();
  openForm();
  await type(/Community name/, "Anglers");
  await screen.findByRole("radio", { name: /Mina/, checked: true });
  // The form is closed when the saving fails, so the message has to come as a toast.
  (await saveMaskAndGoOn()).drop();
  await waitFor(() => expect(useToast.getState()?.text).toMatch(/^Not saved/));
  // The default profile was checked before the new one was begun. The failure must not bring it
  // back unnoticed, so the form asks for a choice.
  await press("Create");
  await screen.findByText(NO_PROFILE);

  const late = await saveMaskAndGoOn();
  await userEvent.keyboard("{Escape}");
  await closed();
  openForm();
  // Closing and reopening the form does not end the wait: the default profile is still unchecked.
  await screen.findByRole("radio", { name: /Mina/, checked: false });
  await press("Create");
  await screen.findByText(NO_PROFILE);
  expect(bodies("group/create")).toEqual([]);
  late.release();
  // Once saved, the new profile is chosen by itself, and the request to select one disappears.
  await screen.findByRole("radio", { name: /Heron/, checked: true });
  expect(screen.queryByText(NO_PROFILE)).toBeNull();
});

test("who joins while the new profile is being saved has to wait for it, or to pick another one", async () => {
  showOverview(addCommunity("Anglers"));
  await press("Join Group");
  const late = await saveMaskAndGoOn();
  await press("Join Group");
  await screen.findByRole("radio", { name: /Mina/, checked: false });
  await press("Join Group");
  await screen.findByText(NO_PROFILE);
  expect(bodies(JOIN)).toEqual([]);

  await press("Join Group");
  late.release();
  await screen.findByRole("radio", { name: /Heron/, checked: true });
  // A second profile of the same name. This time the user picks another one before it is saved.
  const second = await saveMaskAndGoOn();
  await press("Join Group");
  await press(/Mina/, "radio");
  second.release();
  // Two entries show that the late profile has arrived; only then does it mean something that the
  // user's pick is still checked.
  await waitFor(() => expect(screen.getAllByRole("radio", { name: /Heron/ })).toHaveLength(2));
  screen.getByRole("radio", { name: /Mina/, checked: true });

  // Already created at the service, with its answer still to come, while a newer profile is made
  // and chosen.
  const third = await saveMaskAndGoOn({ beforeActing: false });
  await press("Join Group");
  await press("Add Multi-profile");
  await type(/Community name/, "Wren");
  await press("Save");
  await screen.findByRole("radio", { name: /Wren/, checked: true });
  const listings = () => bodies("profile-anonymous/get-list-profile-anonymous").length;
  const former = listings();
  // Opened again, the list has the third one before its answer comes.
  await userEvent.keyboard("{Escape}");
  await press("Join Group");
  third.release();
  // A further fetch of the list shows that the late answer has been dealt with, so the checks
  // below do not run too early.
  await waitFor(() => expect(listings()).toBeGreaterThan(former));
  // Three and not four: the profile that came with the list is not added again by its own answer.
  expect(screen.getAllByRole("radio", { name: /Heron/ })).toHaveLength(3);
  // The answer for an older profile does not replace the newer choice.
  screen.getByRole("radio", { name: /Wren/, checked: true });
});

test("who closes a community while the new profile is being saved does not join it under the real name later", async () => {
  const groupId = addCommunity("Anglers");
  showOverview(groupId);
  await press("Join Group");
  const late = await saveMaskAndGoOn();
  await userEvent.keyboard("{Escape}");
  await closed();
  openCommunity(groupId);
  await press("Join Group");
  // Although the overview was closed in between, the wait for the new profile still holds, and the
  // default one is not chosen instead.
  await screen.findByRole("radio", { name: /Mina/, checked: false });
  await press("Join Group");
  await screen.findByText(NO_PROFILE);
  expect(bodies(JOIN)).toEqual([]);

  const listings = () => bodies("profile-anonymous/get-list-profile-anonymous").length;
  const former = listings();
  late.release();
  // Wait for the list to be fetched after the saving, so that the sheet opens with the new profile
  // in it.
  await waitFor(() => expect(listings()).toBeGreaterThan(former));
  await press("Join Group");
  await screen.findByRole("radio", { name: /Heron/, checked: true });
});

test("the settings wait for the new profile, and no longer ask for one when it has come", async () => {
  const groupId = addCommunity("Anglers", { memberIds: [mina.id, daniel.id] });
  await fetchGroupList();
  const openForm = () => act(() => modalManager.open(ModalName.SETTING_OPEN_CHAT_MODAL, { groupId }));
  show();
  openForm();
  await screen.findByRole("radio", { name: /Mina/, checked: true });
  const late = await saveMaskAndGoOn();
  await userEvent.keyboard("{Escape}");
  await closed();
  openForm();
  await press("Save");
  await screen.findByText(NO_PROFILE);
  // The own profile has a request apart from the group's settings, and it must not leave while the
  // choice is open.
  expect(bodies("member/update-profile")).toEqual([]);
  late.release();
  await screen.findByRole("radio", { name: /Heron/, checked: true });
  expect(screen.queryByText(NO_PROFILE)).toBeNull();
});

test("a refused profile stays in its form", async () => {
  show();
  act(() => modalManager.open(ModalName.CREATE_ANONYMOUS_MODAL));
  await type(/name/, "Heron");
  client.steer.fail("profile-anonymous/create", { code: 400, message: "Too many." });
  await press("Save");
  await screen.findByText("Too many.");
  // Pressed again without typing, so the equal bodies below prove that the form has kept the name.
  await press("Save");
  await closed();
  expect(bodies("profile-anonymous/create")).toEqual([{ name: "Heron" }, { name: "Heron" }]);
});

test("the settings send the own profile only when it changed, and leave the rest of the working time alone", async () => {
  const mask = addMask();
  // A complete entry with days and time zone, which must come back unchanged after the form is
  // saved.
  const time = { start_time: "09:00", end_time: "17:00", days_of_week: [0, 2], tz: 5.5 };
  const groupId = addCommunity("Anglers", {
    memberIds: [mina.id, daniel.id],
    settings: { has_check_working_time: true, working_times: [time] },
  });
  await fetchGroupList();
  show();
  act(() => modalManager.open(ModalName.SETTING_OPEN_CHAT_MODAL, { groupId }));
  await screen.findByRole("radio", { name: /Mina/, checked: true });
  // "0" is the placeholder of the field for the member limit. A text without digits is refused,
  // while "25 people" further down is read as 25.
  await type("0", "none");
  await press("Save");
  await screen.findByText("The number of members must be greater than 0.");

  await type("0", "25 people");
  client.steer.fail("group/update", { code: 400, message: "Not now." });
  await press("Save");
  await screen.findByText("Not now.");
  // The profile has not been changed so far, so saving must not send it.
  expect(bodies("member/update-profile")).toEqual([]);

  await press(/Heron/, "radio");
  // Changes the description at the service while the form is open. If the form sent its older text
  // along, it would overwrite this one.
  client.steer
    .as(mina.id)
    .post("/chat/v1/group/update", { group_id: groupId, info: { description: "Written elsewhere" } });
  await act(fetchGroupList);
  await press("Save");
  await closed();
  // Exactly one request, sent after the profile was changed.
  expect(bodies("member/update-profile")).toEqual([{ group_id: groupId, profile_id: mask.id }]);
  expect(await getGroup(groupId)).toMatchObject({
    info: { max_member: 25, description: "Written elsewhere" },
    settings: { working_times: [time] },
  });
});

test("a refused switch goes back and says why, an accepted one stays, and the list is fetched after each", async () => {
  // Stores the profile first, because the switches show their values from it.
  await syncUserProfile();
  show(<OpenChatScreen />);
  await screen.findByText("No results found.");
  await press("Search support");
  client.steer.fail("account/setting/update", { code: 400, message: "Not now." });
  await press("Enable Location", "switch");
  await screen.findByText("Not now.");
  await screen.findByRole("switch", { name: "Enable Location", checked: false });

  // Two fetches at the mount and one after the refusal make 3; the accepted change below brings
  // the fourth.
  await waitFor(() => expect(bodies(POPULAR)).toHaveLength(3));
  await press("Enable Location", "switch");
  await waitFor(() => expect(bodies(POPULAR)).toHaveLength(4));
  // Looked up after the fourth fetch, when the switch shows the stored value again and no longer
  // the wish.
  screen.getByRole("switch", { name: "Enable Location", checked: true });
});
