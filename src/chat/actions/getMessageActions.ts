/*
 * Decides which actions a message's menu offers, and in what order. A table gives the lists for
 * each message type, with a column for waiting, own and others' messages and sometimes one for the
 * user's chat with themselves. The function picks one list, adapts it to bookmarks and pictures,
 * and finally applies the rules of open chats. It reads nothing but its arguments, so callers must
 * work out the situation beforehand.
 */
import type { Message } from "@/database/records/Message";
import { MessageType } from "@/database/records/MessageType";
import { isWaiting } from "@/database/records/messageOrder";
import { isImageFile } from "@/formats/fileKinds";
import { MessageAction, type OfferedAction } from "./MessageAction";

const { REPLY, MEMO, PLANNER, CREATE_ANNOUNCEMENT, COPY, COPY_IMAGE, EDIT, SEND_NOW, TIME_EDIT } = MessageAction;
const { SHARE, BOOKMARK, UNBOOKMARK, RECALL, DELETE, HIDE, SHOW } = MessageAction;

/**
 * Without a list for oneself, the ordinary columns apply: a contact sent to oneself gets the own
 * list, REPLY included.
 */
type ActionLists = Record<"scheduled" | "own" | "others", readonly OfferedAction[]> & {
  /** The actions in the user's chat with themselves, where they replace all others. */
  myself?: readonly OfferedAction[];
};

const ATTACHMENT: ActionLists = {
  scheduled: [PLANNER, SEND_NOW, TIME_EDIT, SHARE, BOOKMARK, RECALL],
  own: [REPLY, MEMO, PLANNER, SHARE, BOOKMARK, RECALL],
  others: [REPLY, MEMO, PLANNER, SHARE, BOOKMARK],
};
const PERSON: ActionLists = {
  scheduled: [SHARE, BOOKMARK, RECALL],
  own: [REPLY, SHARE, BOOKMARK, RECALL],
  others: [REPLY, SHARE, BOOKMARK],
};

/**
 * A type that is missing here gets an empty menu, unless the message is still unsent. The order
 * within a list is the order on screen.
 */
const LISTS: Partial<Record<MessageType, ActionLists>> = {
  [MessageType.TEXT]: {
    scheduled: [SEND_NOW, PLANNER, COPY, EDIT, TIME_EDIT, SHARE, BOOKMARK, RECALL],
    own: [REPLY, MEMO, PLANNER, CREATE_ANNOUNCEMENT, COPY, EDIT, SHARE, BOOKMARK, RECALL],
    others: [REPLY, MEMO, PLANNER, CREATE_ANNOUNCEMENT, COPY, SHARE, BOOKMARK],
    myself: [MEMO, PLANNER, COPY, EDIT, SHARE, BOOKMARK, RECALL],
  },
  [MessageType.MEDIA]: {
    scheduled: [SEND_NOW, PLANNER, CREATE_ANNOUNCEMENT, TIME_EDIT, SHARE, BOOKMARK, RECALL],
    own: [REPLY, MEMO, PLANNER, CREATE_ANNOUNCEMENT, SHARE, BOOKMARK, RECALL],
    others: [REPLY, MEMO, PLANNER, CREATE_ANNOUNCEMENT, SHARE, BOOKMARK],
  },
  [MessageType.DOCUMENT]: ATTACHMENT,
  [MessageType.EXTEND_MESSAGE]: {
    ...ATTACHMENT,
    scheduled: [SEND_NOW, TIME_EDIT, RECALL],
    own: [REPLY, MEMO, PLANNER, EDIT, SHARE, BOOKMARK, RECALL],
    myself: [MEMO, PLANNER, EDIT, SHARE, DELETE, BOOKMARK],
  },
  [MessageType.ALBUM]: {
    scheduled: [SEND_NOW, BOOKMARK, RECALL],
    own: [REPLY, BOOKMARK, RECALL],
    others: [REPLY, BOOKMARK],
  },
  [MessageType.CONTACT_MESSAGE]: PERSON,
  [MessageType.PROFILE_MESSAGE]: PERSON,
};

export interface ActionSituation {
  /** Whether the signed-in user wrote the message. A bot's message may be on their side without being theirs. */
  isOwn: boolean;
  isOpenChat: boolean;
  /**
   * Has an effect in open chats only, because the function returns before reading it in others.
   */
  isOwnerGroup: boolean;
  isBookmarked: boolean;
  isChatMyself?: boolean;
}

/** In the order of the menu. */
export function getMessageActions(message: Message, situation: ActionSituation): readonly OfferedAction[] {
  const { type, content, is_hide } = message;
  const { isOwn, isOpenChat, isOwnerGroup, isBookmarked } = situation;
  // All other actions need the message's number, which an unsent message does not have yet.
  if (message.message_id === 0) return content.message ? [COPY, RECALL] : [RECALL];

  // A waiting message uses its own column, since it can still be sent at once or moved to another
  // time.
  const ownList = isWaiting(message) ? "scheduled" : "own";
  const column = isOwn ? ownList : "others";
  const lists = type ? LISTS[type] : undefined;
  // A waiting text to oneself keeps the scheduled list, so that SEND_NOW and TIME_EDIT stay
  // available. EXTEND_MESSAGE is the exception: its list for oneself applies even while it waits.
  const isToMyself = situation.isChatMyself && (column === "own" || type === MessageType.EXTEND_MESSAGE);
  const listed = (isToMyself && lists?.myself) || lists?.[column] || [];
  // The map also makes a new array. Without that copy, the push below would add COPY_IMAGE to the
  // shared table for every later message.
  const actions = listed.map((action) => (action === BOOKMARK && isBookmarked ? UNBOOKMARK : action));
  // Only the first file is looked at, so a picture behind a video does not add the action.
  if (type === MessageType.MEDIA && isImageFile(content.files?.[0]?.url)) actions.push(COPY_IMAGE);
  if (!isOpenChat) return actions;

  // In open chats RECALL is taken out of the normal list; it comes back only in the last line.
  const withoutRecall = actions.filter((action) => action !== RECALL);
  // The owner can switch another's message between hidden and shown. While it is hidden, SHOW is
  // the whole menu.
  if (isOwnerGroup && !isOwn) return is_hide ? [SHOW] : [...withoutRecall, HIDE];
  // An author who is not the owner can do nothing with their hidden message but recall it. The
  // owner's own hidden message keeps the normal list.
  return isOwn && is_hide && !isOwnerGroup ? [RECALL] : withoutRecall;
}
