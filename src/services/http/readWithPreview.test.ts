/*
 * Checks that whole records are found in a JSON text cut off anywhere, and that reading a response
 * shows them early without changing the final text.
 */
import { expect, it, vi } from "vitest";
import { parseLeadingRecords, readWithPreview } from "./readWithPreview";

it.each([
  ["cut inside a record", '{"data":{"images":[{"id":1},{"id":2},{"id', [{ id: 1 }, { id: 2 }]],
  ["cut behind a nested record", '{"images": [{"id":1},{"file":{"id":2},"na', [{ id: 1 }]],
  ["cut behind a brace in a name", '{"images":[{"id":1},{"name":"a},{b', [{ id: 1 }]],
  ["cut behind the list", '{"images":[{"id":1}],"others":[{"id":2},', [{ id: 1 }]],
  ["whose list is only named in a text", '{"name":"\\"images\\":[{}","id', []],
  ["cut inside the first record", '{"avatar":{},"images":[{"id', []],
])("finds the whole records of an answer %s", (_case, text, records) => {
  expect(parseLeadingRecords(text, "images")).toEqual(records);
});

/** An answer whose bytes the test sends one by one. */
function slowAnswer() {
  let line!: ReadableByteStreamController;
  const body = new ReadableStream({
    type: "bytes",
    // `start` runs while the stream is being constructed, so `line` is set before it is returned.
    start(controller) {
      line = controller;
    },
  });
  return { line, response: new Response(body) };
}

it("previews a long answer before its end, and loses no letter that a piece cuts in two", async () => {
  const images = Array.from({ length: 100 }, (_, id) => ({ id, name: "사진".repeat(100) }));
  const text = JSON.stringify({ images });
  const bytes = new TextEncoder().encode(text);
  const { line, response } = slowAnswer();
  const preview = vi.fn();
  // Not awaited yet, because the stream is still open and reading ends only after `close`.
  const read = readWithPreview(response, "images", {}, preview);

  for (let at = 0; at < 20_000; at += 1_000) line.enqueue(bytes.slice(at, at + 1_000));
  // The preview covers the first 16,384 bytes. After 11 bytes of opening come ten records of 619
  // bytes with their comma, then records of 620: 11 + 6,190 + 16 × 620 = 16,121, and a 27th no
  // longer fits.
  await vi.waitFor(() => expect(preview).toHaveBeenCalledExactlyOnceWith(images.slice(0, 26)));
  line.enqueue(bytes.slice(20_000));
  line.close();
  expect(await read).toBe(text);
});

it("reads a short answer without a preview", async () => {
  const preview = vi.fn();
  expect(await readWithPreview(new Response('{"images":[{}]}'), "images", {}, preview)).toBe('{"images":[{}]}');
  expect(preview).not.toHaveBeenCalled();
});
