/*
 * Chooses the translation key for a history line from the message's type and action.
 * MessageHistory puts its placeholders into the text of that key and splits it there to draw the
 * names, and it draws nothing when no key is found.
 */
import type { Message } from "@/database/records/Message";
import { MessageType } from "@/database/records/MessageType";
import type { TextKey } from "@/locales/translator";
import { GroupHistoryAction } from "@/services/socket/SocketEventActions";

/**
 * The key type includes undefined so that a message without an action can be looked up too; it
 * finds nothing, like an action that is not listed. Messages of type EVENT never reach this map,
 * because getHistoryTextKey answers for them first, whatever their action is.
 */
const TEXT_KEYS = new Map<string | undefined, TextKey>([
  [GroupHistoryAction.GROUP_CREATED, "title_chat_history_group_created"],
  [GroupHistoryAction.GROUP_ADDED_MEMBERS, "title_chat_history_add_member_by_member"],
  [GroupHistoryAction.GROUP_MEMBER_LEFT, "title_chat_history_leave_member"],
  [GroupHistoryAction.GROUP_REMOVED_MEMBERS, "title_chat_history_remove_member_by_member"],
  [GroupHistoryAction.GROUP_MEMBERS_PENDING, "title_chat_history_pending_member"],
  [GroupHistoryAction.GROUP_PIN_MESSAGE, "title_chat_history_pin_message"],
  [GroupHistoryAction.GROUP_UNPIN_MESSAGE, "title_chat_history_unpin_message"],
  [GroupHistoryAction.GROUP_RECALL_MESSAGE, "title_chat_history_recall_message"],
  [GroupHistoryAction.GROUP_EDIT_MESSAGE, "title_chat_history_edit_message"],
  [GroupHistoryAction.GROUP_REJECTED_MEMBERS, "title_chat_history_rejected_pending_member"],
  [GroupHistoryAction.EVENT_UPDATED, "title_chat_history_edit_newfeeds"],
  [GroupHistoryAction.GROUP_JOIN_MEMBER, "title_chat_history_add_member"],
  [GroupHistoryAction.GROUP_REOPENED, "title_chat_history_reopen_group"],
]);

/** The text's first value is for the people concerned, its second for the actor. Some actions have no text. */
export const getHistoryTextKey = ({ type, content }: Pick<Message, "type" | "content">): TextKey | undefined =>
  type === MessageType.EVENT ? "title_chat_history_event_created" : TEXT_KEYS.get(content.action);
