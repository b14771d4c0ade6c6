/*
 * Follows a folder link from opening the screen to reaching the chat, for a stranger, a signed-in
 * customer and a consultant, and checks the notice of a dead link. The folders and failures are
 * set through `client.steer`, and the results are read from the recorded requests, the session's
 * uid and the calls of `goToChat`.
 */
import "fake-indexeddb/auto";
import { daniel, emma } from "@local/service/sample/samplePeople";
import { screen, waitFor } from "@testing-library/react";
import { userEvent } from "@testing-library/user-event";
import { setUpClientSession } from "@tests/support/clientSession";
import { renderWithModals } from "@tests/support/renderWithModals";
import { beforeEach, expect, it, vi } from "vitest";
import { getUid } from "@/foundation/storage/session";
import { goToChat } from "@/kit/navigation/navigation";
import { RouteName } from "@/kit/navigation/RouteName";
import { WebUpdateUserInfoScreen } from "./WebUpdateUserInfoScreen";

// With `spy`, the real functions still run, and their calls are recorded.
vi.mock("@/kit/navigation/navigation", { spy: true });

const client = setUpClientSession();

// The tests count calls of `goToChat`, so those of an earlier test must be gone.
beforeEach(() => void vi.clearAllMocks());

const addFolder = (isExpired = false) =>
  client.steer.addFolder({ name: "Print shop", feeType: "FREE", staffIds: [daniel.id], customerIds: [], isExpired });

function openLink(folder_id: string) {
  const route = { key: "", name: RouteName.WEB_UPDATE_USER_INFO_SCREEN, params: { folder_id } } as const;
  return renderWithModals(<WebUpdateUserInfoScreen route={route} />);
}

const pressChat = async () => userEvent.click(await screen.findByRole("button", { name: "Chat" }));

// The second column holds functions, because a folder can only be added while a test runs, not
// while the table is being read.
it.each([
  ["has expired", () => addFolder(true)],
  ["does not exist", () => "unknown"],
])("offers no form for a folder that %s", async (_, getFolderId) => {
  openLink(getFolderId());
  expect((await screen.findByRole("alert")).textContent).toContain("This link is no longer available for chatting.");
  expect(screen.queryByRole("form")).toBeNull();
});

it("makes one guest, also of an account's number and when the chat takes a second try", async () => {
  const folder_id = addFolder();
  openLink(folder_id);
  await userEvent.type(await screen.findByLabelText(/^Name/), " Noa ");
  // The name alone is not enough: a stranger's button stays disabled until there is a number, too.
  expect(screen.getByRole("button", { name: "Chat" })).toHaveProperty("disabled", true);
  await userEvent.type(screen.getByLabelText(/^Phone number/), emma.nationalNumber);

  // Only the creation of the chat is refused. The guest is already signed in by then, so the
  // second try starts with a token.
  client.steer.fail("group/create", { code: 400, message: "Not now." });
  await pressChat();
  await screen.findByText("Not now.");
  await userEvent.type(screen.getByLabelText(/^Name/), "{Enter}");
  await waitFor(() => expect(goToChat).toHaveBeenCalledOnce());

  // The array must match in length, too, so a second sign-in would fail here. The typed " Noa "
  // arrives as "Noa".
  expect(client.steer.requests("login/web")).toMatchObject([{ body: { name: "Noa", phone: emma.phone, folder_id } }]);
  // The number belongs to Emma's account, yet the guest gets a uid of their own.
  expect(getUid()).not.toBe(emma.id);
  expect(client.steer.member(vi.mocked(goToChat).mock.lastCall?.[0] ?? "", getUid() ?? "")?.role).toBe("OWNER");
});

it("leads a signed-in customer to their one chat, as themselves", async () => {
  const folderId = addFolder();
  await client.signIn(emma.id);
  for (const times of [1, 2]) {
    const { unmount } = openLink(folderId);
    await pressChat();
    await waitFor(() => expect(goToChat).toHaveBeenCalledTimes(times));
    unmount();
  }
  // Two presses gave two calls, and a set of size 1 means that both went to the same chat.
  expect(new Set(vi.mocked(goToChat).mock.calls.flat()).size).toBe(1);
  expect(getUid()).toBe(emma.id);
});

it("tells a consultant that the link is for customers", async () => {
  await client.signIn(daniel.id);
  openLink(addFolder());
  await pressChat();
  await screen.findByText("Only customers can receive consultations.");
  expect(goToChat).not.toHaveBeenCalled();
});
