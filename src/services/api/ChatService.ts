/*
 * Joins five groups of chat operations into one object; if two groups share a name, the one spread
 * later wins.
 */
import { albumOperations } from "./chat/albumOperations";
import { boardOperations } from "./chat/boardOperations";
import { groupOperations } from "./chat/groupOperations";
import { memberOperations } from "./chat/memberOperations";
import { messageOperations } from "./chat/messageOperations";

export const ChatService = {
  ...messageOperations,
  ...groupOperations,
  ...memberOperations,
  ...albumOperations,
  ...boardOperations,
};
