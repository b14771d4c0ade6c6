/*
 * Follows one bookmark from its creation to its new name, against a local service that the test
 * steers. The button must appear with the right count, two unfit names must be turned down in the
 * dialog, and a refusal by the service must leave the dialog open for another try. The steps build
 * on each other: the text typed in one is still in the field for the next.
 */
import "fake-indexeddb/auto";
import "@tests/support/english";
import { daniel, mina } from "@local/service/sample/samplePeople";
import { act, screen, waitFor } from "@testing-library/react";
import { userEvent } from "@testing-library/user-event";
import { setUpClientSession } from "@tests/support/clientSession";
import { renderWithModals } from "@tests/support/renderWithModals";
import { expect, it, vi } from "vitest";
import { chat } from "@/chat/feature";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { createBookMark, getChatStore, useBookMarkMessages } from "@/messaging";
import { BookMarkButtonComponent } from "./BookMarkButtonComponent";

const client = setUpClientSession();

/**
 * Prints the numbers of the bookmarked messages as text. An `output` element has the role
 * "status", by which the test finds it.
 */
const Numbers = ({ groupId }: { groupId: string }) => <output>{useBookMarkMessages(groupId).join()}</output>;

it("counts a new bookmark, and renames it once the name is fit and the service agrees", async () => {
  const groupId = client.steer.addChat({ memberIds: [mina.id, daniel.id], messages: 1 });
  await client.signIn(mina.id);
  const onPress = vi.fn();
  renderWithModals(
    <>
      <BookMarkButtonComponent groupId={groupId} onPress={onPress} />
      <Numbers groupId={groupId} />
    </>,
    chat.modals,
  );
  // Without bookmarks, the button must not be reachable by its role.
  expect(screen.queryByRole("button")).toBeNull();
  await act(() => createBookMark({ group_id: groupId, message_id: 2 }));
  await userEvent.click(screen.getByRole("button", { name: "Bookmark 1" }));
  expect([onPress.mock.calls.length, screen.getByRole("status").textContent]).toEqual([1, "2"]);

  const stored = () => Object.values(getChatStore().bookmarks.byGroupId[groupId]?.byId ?? {});
  const id = stored()[0]?.id ?? "";
  act(() => modalManager.open(ModalName.EDIT_BOOK_MARK_NAME, { groupId, bookmark: { id } }));
  const field = await screen.findByRole("textbox");
  // A single space is not a name. It stays in the field and counts in the next step.
  await userEvent.type(field, " {Enter}");
  await screen.findByText("This field is required.");
  // With the space from before, the name has 61 characters, one too many.
  await userEvent.paste("x".repeat(60));
  await userEvent.keyboard("{Enter}");
  await screen.findByText("Bookmark names must be within 60 characters.");

  client.steer.fail("bookmark/update", { code: 400, message: "Not now." });
  await userEvent.clear(field);
  await userEvent.type(field, "Poster{Enter}");
  await screen.findByText("Not now.");
  // The name is still in the field after the refusal, so Enter alone sends it again.
  await userEvent.keyboard("{Enter}");
  await waitFor(() => expect(modalManager.isShowingModal()).toBe(false));
  const request = { id, group_id: groupId, name: "Poster" };
  // Exactly two requests, the refused one and its repetition, prove that the unfit names were
  // never sent.
  expect(client.steer.requests("bookmark/update").map(({ body }) => body)).toEqual([request, request]);
  expect(stored()).toMatchObject([{ id, name: "Poster" }]);
});
