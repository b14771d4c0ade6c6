/*
 * Checks the text that an album's tile shows in its three forms: the count, the number of further
 * albums, and the progress of uploads. The album is written to the chat store, and the tile
 * follows the changes made there.
 */
import { act, screen } from "@testing-library/react";
import { renderWithModals } from "@tests/support/renderWithModals";
import { beforeEach, expect, it } from "vitest";
import { MessageState } from "@/database/records/MessageState";
import { generateAlbumUpload, getChatStore } from "@/messaging";
import { AlbumTile } from "./AlbumTile";

// The store is shared by the tests, so jobs or deletions of one would otherwise show up in the
// next.
beforeEach(() => {
  getChatStore().reset();
  getChatStore().createOrUpdateAlbums("group", [
    { id: "trip", name: "Trip", total_images: 120, images: [{ id: "1" }] },
  ]);
});

/**
 * The texts of the cover and the caption run together: a count of 120 and the name Trip read
 * 120Trip.
 */
const shown = () => screen.getByRole("button").textContent;

it.each([
  [0, "120Trip"],
  [5, "+5Others"],
  [150, "99Others"],
])("standing for %i further albums it reads %s", (totalRemaining, text) => {
  renderWithModals(<AlbumTile groupId="group" albumId="trip" totalRemaining={totalRemaining} />);
  expect(shown()).toBe(text);
});

it("sums up the running jobs in place of the count, and counts a deleted picture out", () => {
  renderWithModals(<AlbumTile groupId="group" albumId="trip" />);
  const job = (...files: object[]) => generateAlbumUpload("group", "trip", "Trip", files);
  const paused = { ...job({}), state: MessageState.STATE_FAILED };
  // The two running jobs have 3 + 2 files, one of them with an address and therefore done: 1/5, or
  // 20 percent. The file of the failed job is not counted.
  act(() => getChatStore().createOrUpdateUploadAlbums("group", [job({ url: "a.png" }, {}, {}), job({}, {}), paused]));
  expect([shown(), screen.getByRole("progressbar").getAttribute("aria-valuenow")]).toEqual(["1/5Trip", "20"]);

  act(() => {
    getChatStore().deleteUploadAlbum("group", "trip");
    getChatStore().deleteImagesInAlbum("group", "trip", ["1"]);
  });
  expect(shown()).toBe("119Trip");
});
