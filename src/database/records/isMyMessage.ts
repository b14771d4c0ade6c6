import { isMyUid } from "@/foundation/storage/session";
import type { Message } from "./Message";

/** In an open chat `creator_id` is a profile's id, and only the creator's row tells who stands behind it. */
export const isMyMessage = ({ creator_id, creator }: Message): boolean =>
  isMyUid(creator_id) || isMyUid(creator?.original_id);
