import { database } from "@/database/database";
import { BY_GROUP_AND_NUMBER, MessageModel } from "@/database/records/Message";

/** A group's messages with numbers from `lowest` to `highest` inclusive, in ascending order. */
export const messagesBetween = (groupId: string, lowest = -Infinity, highest = Infinity) =>
  database.table(MessageModel).where(BY_GROUP_AND_NUMBER).between([groupId, lowest], [groupId, highest], true, true);
