/** Tests the menu of a chat list's row with the real operations, database and service. */
import "fake-indexeddb/auto";
import "@tests/support/english";
import { daniel, mina } from "@local/service/sample/samplePeople";
import { act, screen, waitFor } from "@testing-library/react";
import { setUpClientSession } from "@tests/support/clientSession";
import { press } from "@tests/support/dialogSteps";
import { renderWithModals } from "@tests/support/renderWithModals";
import { beforeEach, expect, test, vi } from "vitest";
import { groupList } from "@/database/observation/groupList";
import { ChannelId } from "@/database/records/ChannelId";
import { NOT_PINNED } from "@/database/records/groupOrder";
import { getGroupById } from "@/database/repositories/groups";
import { MyAlertDialog } from "@/kit/dialogs/MyAlertDialog";
import { MyMenuModal } from "@/kit/dialogs/MyMenuModal";
import { ModalName } from "@/kit/modals/ModalName";
import { lightTheme } from "@/kit/theme/themes";
import { fetchGroupList } from "@/messaging";
import { openGroupMenu } from "./openGroupMenu";

vi.mock("@/kit/buttons/usePressGuard");

const client = setUpClientSession();

beforeEach(async () => {
  await client.signIn(mina.id);
  const stop = groupList.subscribe(() => {});
  renderWithModals(null, { [ModalName.MY_MENU_MODAL]: MyMenuModal, [ModalName.ALERT]: MyAlertDialog });
  return stop;
});

const addChat = (name: string) => client.steer.addChat({ name, memberIds: [mina.id, daniel.id], messages: 1 });

async function choose(groupId: string, option: string) {
  const group = await getGroupById(groupId);
  act(() => openGroupMenu(group, ChannelId.CHANNEL_DEFAULT, { left: 0, top: 0 }, lightTheme.color));
  await press(option, "menuitem");
}

test("pinning a chat leaves alone what another device has unpinned meanwhile", async () => {
  const [one, other] = [addChat("One"), addChat("Other")];
  const elsewhere = (position: number) => {
    const body = { pins: [{ group_id: one, position }], channel_id: ChannelId.CHANNEL_DEFAULT };
    client.steer.as(mina.id).post("/chat/v1/member/update-group-pin", body);
  };
  elsewhere(0);
  await fetchGroupList();
  elsewhere(NOT_PINNED);

  await choose(other, "Pin");
  await waitFor(() => expect(client.steer.member(other, mina.id)?.pinned).not.toBe(NOT_PINNED));
  expect(client.steer.member(one, mina.id)?.pinned).toBe(NOT_PINNED);
});

test("a chat leaves the list also when only the service's answer to the leaving was lost", async () => {
  const left = addChat("Left");
  await fetchGroupList();
  client.steer.drop("member/leave", { afterActing: true });
  await choose(left, "Leave");
  await press("Confirm");
  await screen.findByText(/Cannot connect/);
  await waitFor(() => expect(groupList.get()).toEqual([]));
});

test.each([
  ["Pin", "update-group-pin"],
  ["Turn notifications off", "update-mute-setting"],
])("%s says so when there is no connection", async (option, path) => {
  const chat = addChat("Chat");
  await fetchGroupList();
  client.steer.drop(path);
  await choose(chat, option);
  await screen.findByText(/Cannot connect/);
});
