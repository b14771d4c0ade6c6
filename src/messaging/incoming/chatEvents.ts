/*
 * Maps each socket event to the change it makes on this device. Events with a whole message go to
 * the message handlers, those that only name messages by number change the stored rows through
 * `byNumber`, and those about a group or folder lead to a new fetch. An event without the id it
 * needs changes nothing.
 */
import { database } from "@/database/database";
import { MemberRole } from "@/database/records/MemberRole";
import type { MessagePatch } from "@/database/records/Message";
import { clearGroupUnread, getGroup } from "@/database/repositories/groups";
import { updateMemberSeenMessage } from "@/database/repositories/members";
import { deleteMessages, recallMessage, updateScheduleMessage } from "@/database/repositories/messageChanges";
import { attempt } from "@/foundation/attempt";
import { getUid, isMyUid } from "@/foundation/storage/session";
import { changeByNumber } from "@/messaging/sync/ChatChanges";
import { fetchFolderList } from "@/messaging/sync/fetchFolderList";
import { refreshGroup } from "@/messaging/sync/fetchGroupDetail";
import { GroupHistoryAction } from "@/services/socket/SocketEventActions";
import { SocketEventName } from "@/services/socket/SocketEventName";
import type { SocketEventHandlers } from "@/services/socket/socketEvents";
import { handleHistoryLine, handleMessage, handleUpdatedMessage } from "./messageHandlers";

/**
 * A push without a group id is dropped. `attempt` keeps a failure within its own event.
 */
const withMessage = (handle: (groupId: string, message: MessagePatch) => Promise<void>) => (message: MessagePatch) => {
  const groupId = message.group_id;
  return groupId && attempt("handleMessage", () => handle(groupId, message));
};

/**
 * For events that carry numbers instead of a message. The change runs as a database write, and
 * `changeByNumber` is told of it before that write begins.
 */
const byNumber = (tag: string, groupId: string | undefined, change: (groupId: string) => Promise<void>) =>
  groupId && changeByNumber(tag, () => database.writeAfterUser(() => change(groupId)));

/**
 * For these actions only the group's id is taken from the push, and the group itself is fetched
 * again.
 */
const GROUP_CHANGES: readonly unknown[] = [
  GroupHistoryAction.GROUP_CREATED,
  GroupHistoryAction.GROUP_UPDATED,
  GroupHistoryAction.GROUP_UPDATED_IS_HIDDEN,
];

/**
 * Events must take effect in the order of their arrival: a recall must not overtake its message. So each handler passes
 * its change to the database before it awaits anything.
 */
export const socketEvents: SocketEventHandlers = {
  [SocketEventName.NEW_MESSAGE]: withMessage(handleMessage),
  [SocketEventName.UPDATED_MESSAGE]: withMessage(handleUpdatedMessage),
  [SocketEventName.EVENT_UPDATED]: withMessage(handleUpdatedMessage),
  [SocketEventName.NEW_VOTER_MESSAGE]: withMessage(handleUpdatedMessage),
  [SocketEventName.GROUP_NEW_HISTORY]: withMessage(handleHistoryLine),

  [SocketEventName.MYSELF_SEEN_MESSAGE]: ({ group_id, message_id = 0 }) =>
    byNumber("clearGroupUnread", group_id, async (groupId) => {
      // The seen number is stored even if the chat is not in the list. The unread count belongs to
      // the group's row, so it is cleared only where that row exists.
      await updateMemberSeenMessage(groupId, getUid() ?? "", message_id);
      if (await getGroup(groupId)) await clearGroupUnread(groupId, message_id);
    }),

  [SocketEventName.GROUP_DELETED_MESSAGES]: ({ gid, deleted_message_ids }) =>
    byNumber("handleDeletedMessages", gid, (groupId) => deleteMessages(groupId, deleted_message_ids)),

  // A scheduled message was delivered. It may keep its number, so `new_message_id` can equal
  // `message_id`, for example 2 and 2.
  [SocketEventName.FORWARDED_MESSAGE]: ({ group_id, message_id = 0, new_message_id = 0, delivered_at }) =>
    byNumber("updateScheduleMessage", group_id, (groupId) =>
      updateScheduleMessage({ group_id: groupId, message_id, new_message_id, delivered_at }),
    ),

  [SocketEventName.GROUP_NEW_HISTORY_NO_LOG]: ({ action, data }) => {
    if (GROUP_CHANGES.includes(action)) return refreshGroup(data?.group?.id);
    // Other actions are passed over. A recall is applied by number, since the push has no message
    // to store.
    if (action !== GroupHistoryAction.GROUP_RECALL_MESSAGE) return undefined;
    return byNumber("recallMessage", data?.group_id, (groupId) => recallMessage(groupId, data?.message_id ?? 0));
  },

  // Many of these can arrive at once. `refreshGroup` answers a burst of 30 with a few requests.
  [SocketEventName.GROUP_NEW_PENDING_MEMBERS]: ({ group }) => refreshGroup(group?.id),

  [SocketEventName.GROUP_FOLDER_NEW_HISTORY_NO_LOG]: ({ content }) => {
    // If the user is not in the member list, the role is undefined, which differs from the
    // owner's, so the folders are fetched.
    const membership = content?.data?.group?.members?.find((member) => isMyUid(member?.member_id));
    // The owner made the change, and already has it from the answer to the request.
    return membership?.role !== MemberRole.OWNER && fetchFolderList();
  },
};
