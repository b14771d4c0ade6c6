import type { MessageFile } from "@/database/records/MessageContent";

/**
 * The name under which a file is shown and saved. The service's record holds it URI-encoded, and goes back on the wire
 * like that. A picked file's name is plain, whatever it looks like.
 */
export function getFileName({
  origin_name,
  name = "",
  url,
}: Pick<MessageFile, "origin_name" | "name" | "url">): string {
  if (!origin_name) return name;
  try {
    return url ? decodeURIComponent(origin_name) : origin_name;
  } catch {
    return origin_name;
  }
}
