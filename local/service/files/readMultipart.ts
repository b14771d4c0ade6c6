import { Refusal } from "@local/service/http/Refusal";

export interface PartHead {
  field: string;
  fileName: string | undefined;
  mediaType: string;
}

/**
 * Gives each part's head and then its bytes as they arrive. `Request.formData` would hold a whole video in memory.
 * Throws when the form ends before its closing boundary.
 */
export async function* readMultipart(chunks: AsyncIterable<Buffer>, boundary: string) {
  const delimiter = Buffer.from(`\r\n--${boundary}`);
  let pending = Buffer.from("\r\n");
  let place: "preamble" | "head" | "content" | "end" = "preamble";

  for await (const chunk of chunks) {
    pending = Buffer.concat([pending, chunk]);
    while (place !== "end") {
      if (place === "head") {
        const headEnd = pending.indexOf("\r\n\r\n");
        if (pending.toString("latin1", 0, 2) === "--") place = "end";
        if (place === "end" || headEnd < 0) break;
        yield readHead(pending.toString("utf8", 0, headEnd));
        pending = pending.subarray(headEnd + 4);
        place = "content";
      }
      const found = pending.indexOf(delimiter);
      // The last bytes may be the start of a delimiter that the next chunk completes.
      const certain = found < 0 ? Math.max(0, pending.length - delimiter.length) : found;
      if (place === "content" && certain > 0) yield pending.subarray(0, certain);
      pending = pending.subarray(found < 0 ? certain : found + delimiter.length);
      if (found < 0) break;
      place = "head";
    }
  }
  if (place !== "end") throw new Refusal(400, "The upload is incomplete.");
}

const readHead = (head: string): PartHead => ({
  field: /; name="([^"]*)"/i.exec(head)?.[1] ?? "",
  fileName: /; filename="([^"]*)"/i.exec(head)?.[1]?.replaceAll("%22", '"'),
  mediaType: /^content-type: *(\S+)/im.exec(head)?.[1] ?? "application/octet-stream",
});
