import type { MessagePatch } from "./Message";

type Version = Pick<MessagePatch, "updated_at" | "is_recalled">;

/**
 * An answer can be overtaken by a push about the same message. The push of a recall tells no time, but nothing ever
 * follows a recall.
 */
export const isOlderVersion = (given: Version, stored: Version): boolean =>
  (given.updated_at ?? Infinity) < (stored.updated_at ?? 0) ||
  (stored.is_recalled === true && given.is_recalled === false);
