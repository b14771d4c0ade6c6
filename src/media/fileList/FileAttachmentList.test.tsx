/*
 * Checks that `FileAttachmentList` reports the right file and index, although it draws the files
 * in another order than it receives them.
 */
import { fireEvent, screen } from "@testing-library/react";
import { renderWithModals } from "@tests/support/renderWithModals";
import { expect, test, vi } from "vitest";
import { MediaType } from "@/formats/MediaType";
import { toPickerFiles } from "@/media/uploads/toPickerFiles";
import { FileAttachmentList } from "./FileAttachmentList";

const files = toPickerFiles([
  { id: "1", url: "1.png", origin_name: "Hills.png", file_type: MediaType.photo },
  { id: "2", url: "2.pdf", origin_name: "Plan.pdf", file_type: MediaType.file },
]);

test("a file is removed by its place among all files, though documents are listed first", () => {
  const remove = vi.fn();
  renderWithModals(<FileAttachmentList files={files} maxFiles={2} removeItemFile={remove} />);
  for (const button of screen.getAllByRole("button", { name: /^Remove/ })) fireEvent.click(button);

  // The document is drawn first but stands at index 1. The mock removes nothing, so both buttons
  // stay valid during the loop.
  expect(remove.mock.calls).toEqual([
    [files[1], 1],
    [files[0], 0],
  ]);
  // Two files reach `maxFiles`, which hides the add box.
  expect(screen.queryByRole("button", { name: "Attach Files" })).toBeNull();
});
