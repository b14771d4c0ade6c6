/** Lets the beginning of a long list be shown while the rest of the answer is still being received. */

import { fit, type Shape } from "@/database/schema/Shape";

/** Enough for about fifty records of files. */
const PREVIEW_BYTES = 16 * 1024;

/** Returns the complete records at the beginning of a list, in a JSON text that may be cut off anywhere. */
export function parseLeadingRecords(text: string, field: string): unknown[] {
  const opening = new RegExp(`"${field}"\\s*:\\s*\\[`).exec(text);
  if (!opening) return [];
  const start = opening.index + opening[0].length;
  for (let end = text.lastIndexOf("}"); end > start; end = text.lastIndexOf("}", end - 1)) {
    try {
      return JSON.parse(`[${text.slice(start, end + 1)}]`);
    } catch {
      // This brace does not end a record of the list, so try the one before it.
    }
  }
  return [];
}

/**
 * Reads an answer like `response.text()`. For a long one, it calls `preview` with the first records of the list
 * `field` in their shape; the answer may still fail after that.
 */
export async function readWithPreview<Item>(
  response: Response,
  field: string,
  shape: Shape,
  preview: (records: Item[]) => void,
): Promise<string> {
  if (!response.body) return "";
  const decoder = new TextDecoder();
  let text = "";

  // A "byob" reader, because only that can read less than everything that has arrived.
  const head = response.body.getReader({ mode: "byob" });
  for (let missing = PREVIEW_BYTES; missing > 0; ) {
    const { done, value } = await head.read(new Uint8Array(missing));
    if (done) return text + decoder.decode();
    text += decoder.decode(value, { stream: true });
    missing -= value.length;
  }
  head.releaseLock();
  const records = fit(parseLeadingRecords(text, field), [shape]) as Item[];
  if (records.length > 0) preview(records);

  const rest = response.body.getReader();
  for (let piece = await rest.read(); !piece.done; piece = await rest.read()) {
    text += decoder.decode(piece.value, { stream: true });
  }
  return text + decoder.decode();
}
