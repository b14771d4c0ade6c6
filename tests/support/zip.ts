/*
 * Joins the file's header and content, its directory entry and the end record into one buffer in
 * memory.
 */
import { crc32 } from "node:zlib";

/** A zip archive of one uncompressed file. */
export function zip(name: string, content: string): Buffer {
  // Keeps the low bytes of each number, lowest first on a little-endian machine: `fields(2, 10)`
  // gives 0a 00.
  const fields = (width: 2 | 4, ...values: number[]) =>
    Buffer.concat(values.map((value) => Buffer.from(Uint32Array.of(value).buffer, 0, width)));
  // Both headers repeat these fields, so sharing them keeps the two in agreement.
  const description = [
    fields(2, 10, 0, 0, 0, 33),
    fields(4, crc32(content), content.length, content.length),
    fields(2, name.length, 0),
  ];
  const file = Buffer.concat([fields(4, 0x04034b50), ...description, Buffer.from(name + content)]);
  const entry = Buffer.concat([
    fields(4, 0x02014b50),
    fields(2, 10),
    ...description,
    Buffer.alloc(14),
    Buffer.from(name),
  ]);
  // The directory follows the file part directly, so `file.length` is its offset.
  const end = [fields(4, 0x06054b50), fields(2, 0, 0, 1, 1), fields(4, entry.length, file.length), fields(2, 0)];
  return Buffer.concat([file, entry, ...end]);
}
