/**
 * Names the tables that models refer to; the value of `group_role` differs from its key.
 */
export enum TableName {
  groups = "groups",
  messages = "messages",
  cancelled_messages = "cancelled_messages",
  group_members = "group_members",
  users = "users",
  profiles = "profiles",
  events = "events",
  category = "category",
  group_role = "group_roles",
  tasks = "tasks",
  event_list_by_date = "event_list_by_date",
  session = "session",
}
