import {
  date,
  number,
  object,
  optionalDate,
  optionalFlag,
  optionalNumber,
  optionalText,
} from "@/database/schema/columns";
import { defineModel, type PatchOf, type RowOf } from "@/database/schema/Model";
import { EVERY_FIELD } from "@/database/schema/Shape";
import { shapedList, shapedObject } from "@/database/schema/shapedColumns";
import { TableName } from "@/database/schema/TableName";
import { contentColumn } from "./contentColumn";
import type { MessageState } from "./MessageState";
import type { MessageType } from "./MessageType";
import { messageBuilders } from "./messageBuilders";
import type { User, UserPatch } from "./User";

/** The `creator_id` of the support bot's messages. */
export const BOT_SUPPORT_ID = "BOT_SUPPORT_ID";

export interface MessageReactions {
  /** By emoji: the ids of the users who reacted with it. */
  reactions?: Readonly<Record<string, readonly string[]>>;
  /** By user id: the user's last reaction. */
  last_react?: Readonly<Record<string, string>>;
}

const columns = {
  /** Counts up within the group; 0 while the message is unsent. A scheduled message may have any other number. */
  message_id: number,
  group_id: optionalText(),
  /** The id of the unsent row that this one has replaced. See `getMessageKey`. */
  row_key: optionalText(),
  pending_id: optionalNumber,
  creator_id: optionalText(),
  type: optionalText<MessageType>(),
  child_type: optionalText(),
  content: contentColumn,
  quote_message_id: optionalNumber,
  quote_creator_id: optionalText(),
  mentions: shapedList<string>("text"),
  created_at: date,
  delivered_at: date,
  changed_at: date,
  updated_at: number,
  schedule_at: optionalDate,
  state: optionalText<MessageState>(),
  reactions: shapedObject<MessageReactions>({
    reactions: { [EVERY_FIELD]: ["text"] },
    last_react: { [EVERY_FIELD]: "text" },
  }),
  bookmark: object(),
  is_edited: optionalFlag,
  is_recalled: optionalFlag,
  is_hide: optionalFlag,
  is_from_isolated_member: optionalFlag,
  has_link: optionalFlag,
  search_origin_message: optionalText(),
};

export interface Message extends RowOf<typeof columns> {
  /** Added by observations; missing when the person is not stored. */
  readonly creator?: User;
}

export interface MessagePatch extends PatchOf<typeof columns> {
  creator?: UserPatch | null;
}

export const BY_GROUP_AND_NUMBER = "[group_id+message_id]";
/** Only messages with files have this key, so the index costs a text nothing. */
export const BY_GROUP_AND_FILE_COUNT = "[group_id+content.files.length]";
/** Contains only messages with the preview of a link. */
export const BY_GROUP_AND_LINK = "[group_id+content.webContent.url]";

export const MessageModel = {
  ...defineModel<Message>(TableName.messages, columns, [
    BY_GROUP_AND_NUMBER,
    BY_GROUP_AND_FILE_COUNT,
    BY_GROUP_AND_LINK,
    "state",
  ]),
  ...messageBuilders,
};
