/*
 * Checks that a folder disappears from the chat store when the service has carried out the request
 * but its answer got lost. Both ways to end a folder go through the same steps: sign in, fetch the
 * folders, ask, confirm in the dialog, then wait for the store.
 */
import "fake-indexeddb/auto";
import "@tests/support/english";
import { emma, mina } from "@local/service/sample/samplePeople";
import { act, screen, waitFor } from "@testing-library/react";
import { setUpClientSession } from "@tests/support/clientSession";
import { press } from "@tests/support/dialogSteps";
import { renderWithModals } from "@tests/support/renderWithModals";
import { expect, test, vi } from "vitest";
import { askToDeleteFolder } from "@/groups";
import { MyAlertDialog } from "@/kit/dialogs/MyAlertDialog";
import { ModalName } from "@/kit/modals/ModalName";
import { fetchFolderList, getChatStore } from "@/messaging";
import { askToLeaveFolder } from "./folderActions";

vi.mock("@/kit/buttons/usePressGuard");

const client = setUpClientSession();

// Leaving is tried with a second staff member in the folder. `askToLeaveFolder` gets no successors
// here, so it takes the path of a member who simply leaves.
test.each([
  ["deleting", "group-folder/delete", "Agree", [mina.id], (id: string) => askToDeleteFolder(id, "channel")],
  ["leaving", "group-folder/leave", "Leave", [emma.id, mina.id], askToLeaveFolder],
] as const)("after %s, a folder is gone also when only the answer was lost", async (_, path, button, staffIds, ask) => {
  const id = client.steer.addFolder({ name: "Shop", feeType: "FREE", staffIds: [...staffIds], customerIds: [] });
  await client.signIn(mina.id);
  await fetchFolderList();
  // Without this check, the last line would also pass if the folder had never been fetched.
  expect(getChatStore().groupFolders.allIds).toContain(id);

  renderWithModals(null, { [ModalName.ALERT]: MyAlertDialog });
  // The request takes effect before its answer is dropped, so the user sees a connection error
  // although the folder is gone.
  client.steer.drop(path, { afterActing: true });
  act(() => ask(id));
  await press(button);
  await screen.findByText(/Cannot connect/);
  await waitFor(() => expect(getChatStore().groupFolders.allIds).not.toContain(id));
});
