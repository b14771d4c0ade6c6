/**
 * Names what can be done with a message, by string values. The values of BOOKMARK and UNBOOKMARK
 * differ from their keys, so compare with the members and not with key names.
 */
export enum MessageAction {
  REPLY = "REPLY",
  MEMO = "MEMO",
  PLANNER = "PLANNER",
  CREATE_ANNOUNCEMENT = "CREATE_ANNOUNCEMENT",
  COPY = "COPY",
  COPY_IMAGE = "COPY_IMAGE",
  EDIT = "EDIT",
  SEND_NOW = "SEND_NOW",
  TIME_EDIT = "TIME_EDIT",
  BOOKMARK = "BOOK_MARK",
  UNBOOKMARK = "UN_BOOK_MARK",
  SHARE = "SHARE",
  RECALL = "RECALL",
  DELETE = "DELETE",
  HIDE = "HIDE",
  SHOW = "SHOW",
  FORWARD = "FORWARD",
  SHARE_AGAIN = "SHARE_AGAIN",
  PIN = "PIN",
}

/** The actions that a message's menu can offer. */
export type OfferedAction = Exclude<
  MessageAction,
  MessageAction.FORWARD | MessageAction.SHARE_AGAIN | MessageAction.PIN
>;
