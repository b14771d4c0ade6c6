/** The `type` of a desktop notification and of a pushed one. */
export enum NotificationKind {
  MESSAGE = "message",
  GROUP = "group_update",
  FRIEND = "badge",
}
