import type { GroupMemberPatch } from "@/database/records/GroupMember";
import type { MessagePatch } from "@/database/records/Message";
import type { PlannerItemPatch } from "@/database/records/PlannerItem";
import type { OpaqueRecord } from "@/database/schema/columns";
import type { PlannerDeletion } from "@/services/api/CalendarService";
import type {
  CalendarEventAction,
  FriendActionType,
  GroupHistoryAction,
  LoginRequestAction,
} from "./SocketEventActions";
import type { SocketEventName } from "./SocketEventName";

/** The fields of pushed events that the app reads. A missing payload is replaced by an empty one. */
export interface SocketEventPayloads {
  [SocketEventName.NEW_MESSAGE]: MessagePatch;
  [SocketEventName.UPDATED_MESSAGE]: MessagePatch;
  [SocketEventName.EVENT_UPDATED]: MessagePatch;
  [SocketEventName.NEW_VOTER_MESSAGE]: MessagePatch;
  [SocketEventName.GROUP_NEW_HISTORY]: MessagePatch;
  [SocketEventName.GROUP_DELETED_MESSAGES]: { gid?: string; deleted_message_ids?: number[] };
  [SocketEventName.USER_RECEIVED_MESSAGE]: OpaqueRecord;
  [SocketEventName.MYSELF_SEEN_MESSAGE]: { group_id?: string; message_id?: number };
  /** A scheduled message was delivered. */
  [SocketEventName.FORWARDED_MESSAGE]: {
    group_id?: string;
    message_id?: number;
    new_message_id?: number;
    delivered_at?: string;
  };
  [SocketEventName.GROUP_NEW_PENDING_MEMBERS]: { group?: { id?: string } };
  [SocketEventName.GROUP_NEW_HISTORY_NO_LOG]: {
    action?: GroupHistoryAction;
    data?: { group?: { id?: string }; group_id?: string; message_id?: number };
  };
  [SocketEventName.GROUP_FOLDER_NEW_HISTORY_NO_LOG]: {
    content?: { data?: { group?: { members?: Partial<GroupMemberPatch>[] } } };
  };
  [SocketEventName.FETCH_NOTIFICATION]: OpaqueRecord;
  [SocketEventName.LOGIN_REQUEST_ACTION]: {
    to_devices?: string[];
    data?: { action?: LoginRequestAction; login_request?: { user_id?: string } };
  };
  [SocketEventName.UPDATE_APP_VERSION]: { version?: number | string; message?: string; required_update?: boolean };
  [SocketEventName.CALENDAR_EVENT]: {
    action?: CalendarEventAction;
    data?: Partial<PlannerItemPatch> & PlannerDeletion;
  };
  [SocketEventName.FRIEND_ACTION]: { action?: FriendActionType; from_user?: string };
  [userSeen: `UserSeenMessage_${string}`]: { uid?: string; message_id?: number };
  [supportGroup: `supported_group_${string}`]: OpaqueRecord;
}
