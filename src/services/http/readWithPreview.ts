/** Lets the top of a long list be shown while the rest of its answer is still on the line. */

/** Some fifty records of a file. */
const PREVIEW_BYTES = 16 * 1024;

/** The records that stand whole at the start of a list, in a JSON text that is cut off anywhere. */
export function parseLeadingRecords(text: string, field: string): unknown[] {
  const opening = new RegExp(`"${field}"\\s*:\\s*\\[`).exec(text);
  if (!opening) return [];
  const start = opening.index + opening[0].length;
  for (let end = text.lastIndexOf("}"); end > start; end = text.lastIndexOf("}", end - 1)) {
    try {
      return JSON.parse(`[${text.slice(start, end + 1)}]`);
    } catch {
      // That brace stands inside a record or behind the list.
    }
  }
  return [];
}

/**
 * Reads an answer as `response.text()` does. Of a long one, `preview` is handed the first records under `field`; the
 * answer may still break off after that.
 */
export async function readWithPreview<Item>(
  response: Response,
  field: string,
  preview: (records: Item[]) => void,
): Promise<string> {
  if (!response.body) return "";
  const decoder = new TextDecoder();
  let text = "";

  // Only a reader that brings its own buffer takes less than all that has arrived.
  const head = response.body.getReader({ mode: "byob" });
  for (let missing = PREVIEW_BYTES; missing > 0; ) {
    const { done, value } = await head.read(new Uint8Array(missing));
    if (done) return text + decoder.decode();
    text += decoder.decode(value, { stream: true });
    missing -= value.length;
  }
  head.releaseLock();
  const records = parseLeadingRecords(text, field);
  if (records.length > 0) preview(records as Item[]);

  const rest = response.body.getReader();
  for (let piece = await rest.read(); !piece.done; piece = await rest.read()) {
    text += decoder.decode(piece.value, { stream: true });
  }
  return text + decoder.decode();
}
