import type { MessageFile } from "@/database/records/MessageContent";
import { getFileName } from "@/media/getFileName";

const MOST_NAMES = 3;

/** For a message, which must not fill the window: "a.jpg, b.jpg, c.jpg +47". */
export function nameFiles(files: readonly MessageFile[]): string {
  const names = files.slice(0, MOST_NAMES).map(getFileName).join(", ");
  return files.length > MOST_NAMES ? `${names} +${files.length - MOST_NAMES}` : names;
}

/** Names the files by what went wrong, which may be "": "a.jpg, b.jpg (Too large.), c.jpg". */
export function nameFailedFiles(reasons: ReadonlyMap<MessageFile, string>): string {
  const files = [...reasons.keys()];
  return [...new Set(reasons.values())]
    .map((reason) => {
      const names = nameFiles(files.filter((file) => reasons.get(file) === reason));
      return reason ? `${names} (${reason})` : names;
    })
    .join(", ");
}
