export enum MessageAction {
  REPLY = "REPLY",
  MEMO = "MEMO",
  PLANNER = "PLANNER",
  COPY = "COPY",
  COPY_IMAGE = "COPY_IMAGE",
  EDIT = "EDIT",
  SEND_NOW = "SEND_NOW",
  TIME_EDIT = "TIME_EDIT",
  RECALL = "RECALL",
  HIDE = "HIDE",
  SHOW = "SHOW",
}
