/*
 * Checks that `readMultipart` gives the same parts for every chunk size and refuses a form without
 * its end. `read` joins the pieces into one text, since the number of content pieces depends on
 * the chunks.
 */
import { Readable } from "node:stream";
import { expect, it } from "vitest";
import { readMultipart } from "./readMultipart";

/**
 * Holds near misses: a line that is almost the boundary, and the blank line that elsewhere ends a
 * head.
 */
const content = "one\r\n--edg\r\n\r\n--two\r\n";
const form = Buffer.from(
  `--edge\r\nContent-Disposition: form-data; name="files"; filename="사진.txt"\r\n\r\n${content}` +
    `\r\n--edge\r\nContent-Disposition: form-data; name="source"\r\n\r\n2\r\n--edge--\r\n`,
);

async function read(bytes: Buffer, chunkSize: number) {
  const chunks = [];
  for (let start = 0; start < bytes.length; start += chunkSize) chunks.push(bytes.subarray(start, start + chunkSize));
  let transcript = "";
  for await (const piece of readMultipart(Readable.from(chunks), "edge")) {
    transcript += Buffer.isBuffer(piece) ? piece.toString() : `<${piece.fileName ?? piece.field}>`;
  }
  return transcript;
}

it("reads the same parts wherever the chunks end", async () => {
  for (let size = 1; size <= form.length; size++) expect(await read(form, size)).toBe(`<사진.txt>${content}<source>2`);
});

it("refuses a form that breaks off", async () => {
  // 80 bytes reach just past the first head.
  await expect(read(form.subarray(0, 80), 16)).rejects.toThrow("incomplete");
});
