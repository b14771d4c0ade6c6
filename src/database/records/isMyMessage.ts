import { isMyUid } from "@/foundation/storage/session";
import type { Message } from "./Message";

/** In an open chat, `creator_id` is the id of a profile, and only the creator's row contains the account. */
export const isMyMessage = ({ creator_id, creator }: Message): boolean =>
  isMyUid(creator_id) || isMyUid(creator?.original_id);
