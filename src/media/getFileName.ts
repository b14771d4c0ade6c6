import type { MessageFile } from "@/database/records/MessageContent";

/**
 * Returns the name under which a file is shown and saved. In the service's records it is URI-encoded, and must be sent
 * back in that form. The name of a picked file is never encoded, even if it looks so.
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
