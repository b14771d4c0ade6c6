import { getHomeBadge } from "@/foundation/storage/profile";
import { operationsWithoutEffect } from "./withoutEffect";

/** Chat data lives in `ChatRepository`. Of this store only the badge count has an effect. */
export const LocalChatStore = {
  ...operationsWithoutEffect([
    "updateMessageTime",
    "insertGroups",
    "updateGroupNameAvatar",
    "getSupportGroupByParentId",
    "insertMessage",
    "getGroupMember",
    "getGroup",
    "getBusinessGroup",
    "insertMessages",
    "updateMessageState",
    "getMessage",
    "getMessageByMid",
    "getMessageList",
    "updateMessageAfterSendAck",
    "updateMessageAfterForwarded",
    "updateMessageAfterReceived",
    "getFile",
    "clearMessagesUnread",
    "getLastMessageOfGroup",
    "updateLastReceive",
    "updateMessageFiles",
    "updateMessageFile",
    "updateMembersGroup",
    "updateMemberGroupLastSeen",
    "deleteGroups",
    "deleteGroupsByBusinessIds",
    "deleteMessages",
    "deleteMessagesByMid",
    "updateHistoryStatus",
  ]),
  getBadgeCount: getHomeBadge,
};
