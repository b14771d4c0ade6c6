import { type GroupType, mayBeOpenChat } from "./GroupType";
import type { MessagePatch } from "./Message";
import { MessageType } from "./MessageType";

/** A history line names the account, which would reveal who an anonymous member is. */
export const mayRevealMember = ({ type }: MessagePatch, groupType: GroupType | null | undefined): boolean =>
  (type === MessageType.HISTORY || type === MessageType.EVENT) && mayBeOpenChat(groupType);
