/** Tests the menu of a chat list's row with the real operations, database and service. */
import "fake-indexeddb/auto";
import "@tests/support/english";
import { daniel, mina } from "@local/service/sample/samplePeople";
import { act, screen, waitFor } from "@testing-library/react";
import { setUpClientSession } from "@tests/support/clientSession";
import { press } from "@tests/support/dialogSteps";
import { renderWithModals } from "@tests/support/renderWithModals";
import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { groupList } from "@/database/observation/groupList";
import { ChannelId } from "@/database/records/ChannelId";
import { NOT_PINNED } from "@/database/records/groupOrder";
import { getGroupById, getGroups } from "@/database/repositories/groups";
import { getSessionNumber, setSessionNumber } from "@/database/session/sessionNumber";
import { MyAlertDialog } from "@/kit/dialogs/MyAlertDialog";
import { MyMenuModal } from "@/kit/dialogs/MyMenuModal";
import { useIsLoading } from "@/kit/feedback/loading";
import { ModalName } from "@/kit/modals/ModalName";
import { lightTheme } from "@/kit/theme/themes";
import { fetchGroupList, leaveGroup, pinGroup } from "@/messaging";
import { openGroupMenu } from "./openGroupMenu";

// Without a factory, Vitest uses the module's `__mocks__` file if there is one and otherwise mocks
// its exports automatically.
vi.mock("@/kit/buttons/usePressGuard");

/**
 * Part of the request path by which the steering matches requests for the group list.
 */
const FETCH = "group/list";

const client = setUpClientSession();

// Signs in before anything is rendered. The subscription keeps the observed list in use during the
// test, and Vitest calls the returned `stop` as the clean-up.
beforeEach(async () => {
  await client.signIn(mina.id);
  const stop = groupList.subscribe(() => {});
  renderWithModals(null, { [ModalName.MY_MENU_MODAL]: MyMenuModal, [ModalName.ALERT]: MyAlertDialog });
  return stop;
});

const addChat = (name: string) => client.steer.addChat({ name, memberIds: [mina.id, daniel.id], messages: 1 });

/**
 * Reads the group afresh, because the menu derives its entries from that record: "Unpin" is there
 * to press only if the local database already has the pin.
 */
async function choose(groupId: string, option: string) {
  const group = await getGroupById(groupId);
  act(() => openGroupMenu(group, ChannelId.CHANNEL_DEFAULT, { left: 0, top: 0 }, lightTheme.color));
  await press(option, "menuitem");
}

/**
 * Posts straight to the service as the same user, like a second device. The client's database
 * learns of it at the next `fetchGroupList`, which lets a test make the two disagree on purpose.
 */
function pinElsewhere(group_id: string, position: number): void {
  const body = { pins: [{ group_id, position }], channel_id: ChannelId.CHANNEL_DEFAULT };
  client.steer.as(mina.id).post("/chat/v1/member/update-group-pin", body);
}

/**
 * Asks the service, not the local database. The chat must have this member: a missing one yields
 * undefined, which also differs from NOT_PINNED.
 */
const isPinned = (groupId: string) => client.steer.member(groupId, mina.id)?.pinned !== NOT_PINNED;

test("pinning a chat leaves alone what another device has unpinned meanwhile", async () => {
  const [one, other] = [addChat("One"), addChat("Other")];
  pinElsewhere(one, 0);
  await fetchGroupList();
  // From here the local copy still has the first chat as pinned while the service does not. Pins
  // sent from that stale copy would pin it again.
  pinElsewhere(one, NOT_PINNED);

  await choose(other, "Pin");
  await waitFor(() => expect(isPinned(other)).toBe(true));
  expect(isPinned(one)).toBe(false);
});

test.each([
  ["Pin", "update-group-pin"],
  ["Turn notifications off", "update-mute-setting"],
  ["Leave", "member/leave"],
])("%s does not cover the window, so that the user can write on", async (option, path) => {
  const chat = addChat("Chat");
  await fetchGroupList();
  const cover = vi.fn();
  onTestFinished(useIsLoading.subscribe(cover));
  // The hold must be in place before the option is chosen, or the request could pass unnoticed.
  // Awaiting `arrived` proves that the request was really sent, without which the final check
  // would mean nothing.
  const held = client.steer.hold(path);
  await choose(chat, option);
  // Leaving asks for confirmation first, so no request is sent before this press.
  if (option === "Leave") await press("Confirm");
  await held.arrived;
  held.release();
  expect(cover).not.toHaveBeenCalled();
});

test("a chat that is left while it is being pinned stays away", async () => {
  const chat = addChat("Chat");
  await fetchGroupList();
  const held = client.steer.hold("update-group-pin");
  // Calls the operation directly in order to keep its promise. The test can then wait until the
  // late answer has been dealt with before it looks for the chat.
  const pinning = pinGroup(chat, ChannelId.CHANNEL_DEFAULT, true);
  await held.arrived;
  await leaveGroup(chat);
  held.release();
  await pinning;
  expect(await getGroups()).toEqual([]);
});

test("two chats are unpinned in quick succession", async () => {
  const [one, other] = [addChat("One"), addChat("Other")];
  pinElsewhere(one, 0);
  pinElsewhere(other, 1);
  await fetchGroupList();
  // With `beforeActing` the service has not yet removed the first pin when the second is chosen.
  // If the second request were built from the old pins, it could bring the first one back.
  const held = client.steer.hold("update-group-pin", { beforeActing: true });
  await choose(one, "Unpin");
  await held.arrived;
  await choose(other, "Unpin");
  held.release();
  // Waits for the local record first, then checks both chats at the service.
  await waitFor(async () => expect((await getGroupById(other)).pinned).toBe(NOT_PINNED));
  expect([one, other].filter(isPinned)).toEqual([]);
});

test("a sign-out while the list is fetched ends the pinning without a word", async () => {
  const chat = addChat("Chat");
  await fetchGroupList();
  const held = client.steer.hold(FETCH);
  const pinning = pinGroup(chat, ChannelId.CHANNEL_DEFAULT, true);
  await held.arrived;
  // A changed session number stands for the sign-out: the answer still arrives, but for a session
  // that is over.
  setSessionNumber(getSessionNumber() + 1);
  held.release();
  expect(await pinning).toBe(false);
  // Compared as a pair: no pin request went out, and no alert is shown.
  expect([client.steer.requests("update-group-pin"), screen.queryByRole("alertdialog")]).toEqual([[], null]);
});

test("a chat leaves the list also when only the service's answer to the leaving was lost", async () => {
  const left = addChat("Left");
  await fetchGroupList();
  // With `afterActing` the service carries out the leaving and only its answer is lost. The user
  // sees the connection error, yet the list has to end up empty.
  client.steer.drop("member/leave", { afterActing: true });
  await choose(left, "Leave");
  await press("Confirm");
  await screen.findByText(/Cannot connect/);
  await waitFor(() => expect(groupList.get()).toEqual([]));
});

// "Pin" appears twice because pinning also fetches the group list, and losing either request has
// to be reported.
test.each([
  ["Pin", "update-group-pin"],
  ["Pin", FETCH],
  ["Turn notifications off", "update-mute-setting"],
])("%s says so when there is no connection", async (option, path) => {
  const chat = addChat("Chat");
  // Has to finish before the drop is set up, as one of the cases drops this very request.
  await fetchGroupList();
  client.steer.drop(path);
  await choose(chat, option);
  await screen.findByText(/Cannot connect/);
});
