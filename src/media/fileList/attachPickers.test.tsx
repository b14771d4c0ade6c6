/*
 * Renders either picker with stored files, simulates picks and clicks, and compares what the form
 * is told, how many object addresses are revoked and which toast appears. The form here only
 * records the reports and passes no new list back, so a test covers one change to the starting
 * list.
 */
import { fireEvent, screen } from "@testing-library/react";
import { renderWithModals } from "@tests/support/renderWithModals";
import { expect, test, vi } from "vitest";
import { useToast } from "@/kit/feedback/toasts";
import { getFileName } from "@/media/getFileName";
import { FileAttachPicker, MediaAttachPicker } from "./attachPickers";
import type { ListedFile } from "./ListedFile";

/**
 * These ids were not made by `createPickedFile`, so releasing such a file revokes nothing. The
 * size of 1 equals that of a picked file with the content "x", which makes equal names count as
 * the same file.
 */
const stored = (names: string[]): ListedFile[] =>
  names.map((name, index) => ({
    id: `stored-${index}`,
    url: `/${index}`,
    origin_name: encodeURIComponent(name),
    size: 1,
  }));
const numbered = (count: number, extension: string) => Array.from({ length: count }, (_, at) => `${at}.${extension}`);

function show(kind: "media" | "documents", names: string[]) {
  const reported: string[][] = [];
  const report = (files: ListedFile[]) => void reported.push(files.map(getFileName));
  const { container } = renderWithModals(
    kind === "media" ? (
      <MediaAttachPicker values={stored(names)} onchange={report} />
    ) : (
      <FileAttachPicker value={stored(names)} onChange={report} />
    ),
  );
  function pick(picked: string[], content = "x") {
    const files = picked.map((name) => new File([content], name));
    fireEvent.change(container.querySelector("input") as HTMLElement, { target: { files } });
  }
  return { reported, pick };
}

// The fifth column counts the revoked addresses of picked files. In the second row, 8 + 3 = 11
// exceeds 10, so all three picks are released and nothing is reported. In the first, the replaced
// "a b.png" is a stored file, hence 0.
test.each<["media" | "documents", string[], string[], string[] | undefined, number, string | undefined]>([
  ["media", ["a b.png", "c.png"], ["d.mp4", "a b.png"], ["d.mp4", "a b.png", "c.png"], 0, undefined],
  ["media", numbered(8, "png"), ["a.png", "b.png", "c.png"], undefined, 3, "up to 10"],
  ["media", [], ["a.png", "b.pdf"], ["a.png"], 1, "Left out: b.pdf"],
  ["documents", ["a b.pdf"], ["c.pdf", "a b.pdf"], ["a b.pdf", "c.pdf"], 1, undefined],
  ["documents", numbered(5, "pdf"), ["a.pdf"], undefined, 1, "up to 5"],
])("%s %j take the pick %j, and release what they drop", (kind, listed, picked, result, released, toast) => {
  // The toast store and the spy outlast a row, so both are reset before the picker is used.
  useToast.setState(null, true);
  const revoke = vi.spyOn(URL, "revokeObjectURL").mockClear();
  const { reported, pick } = show(kind, listed);
  pick(picked);
  expect(reported).toEqual(result ? [result] : []);
  expect(revoke).toHaveBeenCalledTimes(released);
  expect(useToast.getState()?.text).toEqual(toast && expect.stringContaining(toast));
});

test("removing a picture leaves another of the same name", () => {
  const { reported } = show("media", ["image.png", "image.png"]);
  fireEvent.click(screen.getAllByRole("button", { name: "Remove image.png" })[0] as HTMLElement);
  expect(reported).toEqual([["image.png"]]);
});

// The sizes differ, 1 byte against 15, so the equal name does not make the pick a duplicate.
test.each(["media", "documents"] as const)("%s keep two different files of one name", (kind) => {
  const { reported, pick } = show(kind, ["image.png"]);
  pick(["image.png"], "another content");
  expect(reported).toEqual([["image.png", "image.png"]]);
});
