import type { MessagePatch } from "./Message";

type Version = Pick<MessagePatch, "updated_at" | "is_recalled">;

/**
 * Recognises a stale answer, which contains an older version of a message than a push has brought. The push of a recall
 * has no time, but a recalled message never changes again.
 */
export const isOlderVersion = (given: Version, stored: Version): boolean =>
  (given.updated_at ?? Infinity) < (stored.updated_at ?? 0) ||
  (stored.is_recalled === true && given.is_recalled === false);
