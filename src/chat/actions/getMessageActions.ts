import type { Message } from "@/database/records/Message";
import { MessageType } from "@/database/records/MessageType";
import { isWaiting } from "@/database/records/messageOrder";
import { isImageFile } from "@/formats/fileKinds";
import { MessageAction } from "./MessageAction";

const { REPLY, MEMO, PLANNER, COPY, COPY_IMAGE, EDIT, SEND_NOW, TIME_EDIT, RECALL, HIDE, SHOW } = MessageAction;

type ActionLists = Record<"scheduled" | "own" | "others", readonly MessageAction[]>;

const ATTACHMENT: ActionLists = {
  scheduled: [SEND_NOW, PLANNER, TIME_EDIT, RECALL],
  own: [REPLY, MEMO, PLANNER, RECALL],
  others: [REPLY, MEMO, PLANNER],
};
const PERSON: ActionLists = { scheduled: [RECALL], own: [REPLY, RECALL], others: [REPLY] };

const LISTS: Partial<Record<MessageType, ActionLists>> = {
  [MessageType.TEXT]: {
    scheduled: [SEND_NOW, PLANNER, COPY, EDIT, TIME_EDIT, RECALL],
    own: [REPLY, MEMO, PLANNER, COPY, EDIT, RECALL],
    others: [REPLY, MEMO, PLANNER, COPY],
  },
  [MessageType.MEDIA]: ATTACHMENT,
  [MessageType.DOCUMENT]: { ...ATTACHMENT, scheduled: [PLANNER, SEND_NOW, TIME_EDIT, RECALL] },
  [MessageType.EXTEND_MESSAGE]: { ...ATTACHMENT, scheduled: [SEND_NOW, TIME_EDIT, RECALL] },
  [MessageType.ALBUM]: { scheduled: [SEND_NOW, RECALL], own: [REPLY, RECALL], others: [REPLY] },
  [MessageType.CONTACT_MESSAGE]: PERSON,
  [MessageType.PROFILE_MESSAGE]: PERSON,
};

export interface ActionSituation {
  /** The signed-in user wrote it. A bot's message may stand on their side and still not be theirs. */
  isOwn: boolean;
  isOpenChat: boolean;
  isOwnerGroup: boolean;
}

/** In the order of the menu. */
export function getMessageActions(message: Message, situation: ActionSituation): readonly MessageAction[] {
  const { type, content, is_hide } = message;
  const { isOwn, isOpenChat, isOwnerGroup } = situation;
  // Every other action names the message by its number.
  if (message.message_id === 0) return content.message ? [COPY, RECALL] : [RECALL];

  const ownList = isWaiting(message) ? "scheduled" : "own";
  const actions = [...((type && LISTS[type]?.[isOwn ? ownList : "others"]) ?? [])];
  if (type === MessageType.MEDIA && isImageFile(content.files?.[0]?.url)) actions.push(COPY_IMAGE);
  if (!isOpenChat) return actions;

  const withoutRecall = actions.filter((action) => action !== RECALL);
  if (isOwnerGroup && !isOwn) return is_hide ? [SHOW] : [...withoutRecall, HIDE];
  return isOwn && is_hide && !isOwnerGroup ? [RECALL] : withoutRecall;
}
