/*
 * Runs the picture grid against a simulated client, from signing in to the menus and dialogs that
 * it opens. Most cases go through `show`, which creates a chat, renders the grid and waits until
 * the role is known, and then through `openMenu`. They check who is offered deletion, how the days
 * are ordered, and which pictures are rendered while scrolling. The cases for the duration label
 * need no client and render it directly.
 */
import "fake-indexeddb/auto";
import "@tests/support/english";
import { daniel, mina } from "@local/service/sample/samplePeople";
import { createEvent, fireEvent, render, screen, waitFor } from "@testing-library/react";
import { userEvent } from "@testing-library/user-event";
import { setUpClientSession } from "@tests/support/clientSession";
import { pretendLayout } from "@tests/support/pretendLayout";
import { renderWithModals } from "@tests/support/renderWithModals";
import type { ComponentProps } from "react";
import { expect, it } from "vitest";
import { MyActionSheet } from "@/kit/dialogs/MyActionSheet";
import { MyAlertDialog } from "@/kit/dialogs/MyAlertDialog";
import { ModalName } from "@/kit/modals/ModalName";
import { fetchGroupList, getChatStore, useGroupRole } from "@/messaging";
import { AlbumImageGrid } from "./AlbumImageGrid";
import { VideoDurationLabel } from "./VideoDurationLabel";

// The grid renders its list only when its measured width is above 0, so without a layout there
// would be no cells to find.
pretendLayout();

const client = setUpClientSession();

/**
 * Oldest first, the reverse of the order in which an album's days are shown, so the check of the
 * headings fails if the sorting is lost.
 */
const PICTURES = [
  { id: "old", url: "old.png", name: "Old", owner: mina.id, created_at: "2023-12-30T12:00:00" },
  { id: "new", url: "new.png", name: "New", owner: daniel.id, created_at: "2024-01-05T12:00:00" },
];

/**
 * Makes the role visible as text, so that `show` can wait for it.
 */
const Role = ({ groupId }: { groupId: string }) => (useGroupRole({ groupId }).isOwner ? "Owner" : null);

async function show(ownerId: string, grid: Omit<ComponentProps<typeof AlbumImageGrid>, "groupId">): Promise<string> {
  // The set removes the repeated id: for Daniel as the owner, the list of Daniel, Mina and Daniel
  // becomes Daniel and Mina.
  const groupId = client.steer.addChat({ memberIds: [...new Set([ownerId, mina.id, daniel.id])] });
  await client.signIn(mina.id);
  await fetchGroupList();
  const page = (
    <>
      <Role groupId={groupId} />
      <AlbumImageGrid groupId={groupId} {...grid} />
    </>
  );
  renderWithModals(page, { [ModalName.MY_ACTION_SHEET]: MyActionSheet, [ModalName.ALERT]: MyAlertDialog });
  // The grid offers deletion according to the role, so a menu opened before the role has arrived
  // could lack that entry.
  if (ownerId === mina.id) await screen.findByText("Owner");
  return groupId;
}

/**
 * Waits for the download entry, which shows that the menu is open. Only then does a missing delete
 * entry mean anything.
 */
async function openMenu(name: string): Promise<void> {
  await userEvent.click(await screen.findByRole("button", { name: `Menu for ${name}` }));
  await screen.findByRole("button", { name: "Download" });
}

const ALBUM = { albumImages: PICTURES, albumId: "trip", isFromAlbum: true };

// The first case has no `albumId`, so even the owner cannot delete. In the second, owning the
// group is enough. In the third, Mina is signed in as a mere member and the picture belongs to
// Daniel.
it.each([
  ["the owner, a message's picture", mina.id, { imageMessages: PICTURES }, "Old", false],
  ["the owner, another's in an album", mina.id, ALBUM, "New", true],
  ["a member, another's in an album", daniel.id, ALBUM, "New", false],
])("offers to delete or not: %s", async (_, ownerId, grid, name, canDelete) => {
  await show(ownerId, grid);
  await openMenu(name);
  expect(screen.queryByRole("button", { name: /Delete/ }) !== null).toBe(canDelete);
});

it("shows an album's newest day first, and deletes a member's own picture from it", async () => {
  const groupId = await show(daniel.id, ALBUM);
  // The grid shows the pictures from its properties, but deletion is checked in the store, so the
  // album must be there too.
  getChatStore().createOrUpdateAlbums(groupId, [{ id: "trip", images: PICTURES }]);
  expect((await screen.findAllByRole("heading")).map((day) => day.textContent)).toEqual(["01/05/2024", "12/30/2023"]);

  client.steer.answer("album/delete-images", {});
  await openMenu("Old");
  await userEvent.click(screen.getByRole("button", { name: /Delete/ }));
  await userEvent.click(await screen.findByRole("button", { name: "OK" }));
  // Only the picture of 2024 is left in the store. The grid itself still gets the same fixed
  // properties.
  await waitFor(() => expect(getChatStore().getAlbum(groupId, "trip")?.images).toEqual([PICTURES[1]]));
  expect(client.steer.requests("album/delete-images")[0]?.body).toEqual({ album_id: "trip", image_ids: ["old"] });
});

it.each([
  [59.6, "01:00"],
  [75.4, "01:15"],
  [3725, "01:02:05"],
])("a video of %d seconds reads %s", (duration, text) => {
  expect(render(<VideoDurationLabel isShow duration={duration} />).container.textContent).toBe(text);
});

it("asks for no picture that only flies past, and for those where the list comes to rest", async () => {
  // At three per row these make 200 rows, far more than fit on the screen, so a long scroll
  // reaches cells that were not rendered before.
  const imageMessages = Array.from({ length: 600 }, (_, index) => ({ url: `${index}.png`, name: `Picture ${index}` }));
  await show(mina.id, { imageMessages });
  const scroller = screen.getByRole("list").closest<HTMLElement>("[style*=overflow]");
  if (!scroller) throw new Error("The grid does not scroll.");
  // An event's own time stamp is read-only and follows the real clock. Defining it on the event
  // gives `useFling` exact times, and so exact speeds.
  const scrollTo = (scrollTop: number, timeStamp: number) => {
    const event = createEvent.scroll(scroller, { target: { scrollTop } });
    fireEvent(scroller, Object.defineProperty(event, "timeStamp", { value: timeStamp }));
  };
  const countPictures = () => scroller.querySelectorAll("img").length;

  // The first event has no predecessor, so the elapsed time is infinite and the jump does not
  // count as fast.
  scrollTo(4_000, 1_000);
  expect(countPictures()).toBeGreaterThan(0);
  // This is 120 pixels in 16 milliseconds, above the limit of 48, so it is already a fling.
  // Pictures remain because cells that have once shown theirs keep them.
  scrollTo(4_120, 1_016);
  expect(countPictures()).toBeGreaterThan(0);
  // All cells here are new and first rendered during the fling, so none of them has a picture yet.
  scrollTo(20_000, 1_032);
  expect(countPictures()).toBe(0);
  // After 150 milliseconds without a fast event the fling ends, and every rendered cell gets its
  // picture. The pattern is anchored at the start, so the labels of the menu buttons are not
  // counted.
  await waitFor(() => expect(countPictures()).toBe(screen.getAllByLabelText(/^Picture/).length));
});
