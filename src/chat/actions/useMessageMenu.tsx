/*
 * Builds and opens the context menu of a message. When the returned function is called, it gathers
 * the situation, asks getMessageActions for the list and gives each action a label, an icon and a
 * colour. A press goes to runMessageAction together with the latest message, which a ref keeps.
 * The choice of actions is thus fixed at the opening, while the content they act on is not.
 */
import { type ComponentType, useEffect, useRef } from "react";
import { useChatContext } from "@/chat/contexts/ChatProvider";
import { useGroupTraits } from "@/chat/contexts/GroupProvider";
import { QuickReactions } from "@/chat/reactions/QuickReactions";
import { isMyMessage } from "@/database/records/isMyMessage";
import type { Message } from "@/database/records/Message";
import { isWaiting } from "@/database/records/messageOrder";
import { openMenu } from "@/kit/dialogs/openMenu";
import { BoardIcon } from "@/kit/icons/BoardIcon";
import { BookmarkIcon } from "@/kit/icons/BookmarkIcon";
import { CalendarIcon } from "@/kit/icons/CalendarIcon";
import { ClockIcon } from "@/kit/icons/ClockIcon";
import { CopyIcon } from "@/kit/icons/CopyIcon";
import type { IconProperties } from "@/kit/icons/createIcon";
import { EyeIcon } from "@/kit/icons/EyeIcon";
import { EyeOffIcon } from "@/kit/icons/EyeOffIcon";
import { MemoIcon } from "@/kit/icons/MemoIcon";
import { PencilIcon } from "@/kit/icons/PencilIcon";
import { ReplyIcon } from "@/kit/icons/ReplyIcon";
import { SendIcon } from "@/kit/icons/SendIcon";
import { ShareIcon } from "@/kit/icons/ShareIcon";
import { TrashIcon } from "@/kit/icons/TrashIcon";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { type TextKey, translator } from "@/locales/translator";
import { findBookmarkId } from "@/messaging";
import { getMessageActions } from "./getMessageActions";
import { MessageAction, type OfferedAction } from "./MessageAction";
import { runMessageAction } from "./runMessageAction";

/**
 * The Record type demands an entry for each offered action, so a new one cannot be forgotten. COPY
 * and COPY_IMAGE can share a label because no list offers both.
 */
const ENTRIES: Record<OfferedAction, [TextKey, ComponentType<IconProperties>]> = {
  [MessageAction.REPLY]: ["title_message_action_reply", ReplyIcon],
  [MessageAction.MEMO]: ["title_message_action_memo", MemoIcon],
  [MessageAction.PLANNER]: ["title_message_action_planner", CalendarIcon],
  [MessageAction.CREATE_ANNOUNCEMENT]: ["title_message_action_create_announcement", BoardIcon],
  [MessageAction.COPY]: ["title_message_action_copy", CopyIcon],
  [MessageAction.COPY_IMAGE]: ["title_message_action_copy", CopyIcon],
  [MessageAction.EDIT]: ["title_message_action_edit", PencilIcon],
  [MessageAction.SEND_NOW]: ["title_message_action_send_now", SendIcon],
  [MessageAction.TIME_EDIT]: ["title_message_action_time_edit", ClockIcon],
  [MessageAction.BOOKMARK]: ["btn_message_component_book_mark", BookmarkIcon],
  [MessageAction.UNBOOKMARK]: ["btn_message_component_un_book_mark", BookmarkIcon],
  [MessageAction.SHARE]: ["title_message_action_share", ShareIcon],
  [MessageAction.RECALL]: ["title_message_action_recall", TrashIcon],
  [MessageAction.DELETE]: ["title_message_action_delete", TrashIcon],
  [MessageAction.HIDE]: ["title_message_action_hide", EyeOffIcon],
  [MessageAction.SHOW]: ["title_message_action_show", EyeIcon],
};

/** Returns the function that opens the message's menu at a position in the window. */
export function useMessageMenu(message: Message): (left: number, top: number) => void {
  const { color } = useTheme();
  const { groupId } = useChatContext();
  const { isOpenChat, isOwner } = useGroupTraits();
  // The message may change while its menu is open, for example when the last edit has been saved.
  const present = useRef(message);
  // The open menu holds a callback from an older render, whose own "message" never changes.
  // Writing to the ref after each change lets that callback reach the new message.
  useEffect(() => {
    present.current = message;
  }, [message]);

  // The action is kept in the item so that onPress can read it back; the other fields are for
  // display.
  function toItem(action: OfferedAction) {
    const [key, Icon] = ENTRIES[action];
    // Actions that take the message away get the accent colour on both icon and text.
    const removes = action === MessageAction.RECALL || action === MessageAction.DELETE;
    const tone = removes ? color.accents.primary : color.text[80];
    return { action, name: translator.t(key), icon: <Icon size={20} color={tone} />, nameStyle: { color: tone } };
  }

  return (left, top) => {
    // Looked up at the opening and not during rendering, so the menu offers the right one of
    // BOOKMARK and UNBOOKMARK at that moment.
    const isBookmarked = findBookmarkId(message) !== undefined;
    const situation = { isOwn: isMyMessage(message), isOpenChat, isOwnerGroup: isOwner, isBookmarked };
    const actions = getMessageActions(message, situation);
    // Unsent messages have the number 0 and waiting ones can have -1, so neither gets the quick
    // reactions, which need the number of a delivered message.
    const isDelivered = message.message_id > 0 && !isWaiting(message);
    // A delivered poll has no actions but still opens a menu, for its reactions. Only when there
    // is neither an action nor a reaction to show does nothing open.
    if (actions.length === 0 && !isDelivered) return;
    openMenu({
      left,
      top,
      isShowBorder: false,
      datas: actions.map(toItem),
      footerComponent: isDelivered && <QuickReactions groupId={groupId} messageId={message.message_id} />,
      // Reads the ref at the time of the press. Passing "message" instead would begin an edit with
      // the text from the opening.
      onPress: ({ action }) => runMessageAction(action, groupId, present.current),
    });
  };
}
