import { date, flag, list, number, type OpaqueRecord, object, text } from "@/database/schema/columns";
import { defineModel, type PatchOf, type RowOf } from "@/database/schema/Model";
import { TableName } from "@/database/schema/TableName";
import type { LinkPreview, MessageFile } from "./MessageContent";
import type { UserPatch } from "./User";

export enum TaskStatusType {
  DONE = "DONE",
  READY = "READY",
  IN_PROGRESS = "IN_PROGRESS",
  READY_FOR_TEST = "READY_FOR_TEST",
}

export enum WatcherStatus {
  PENDING = "PENDING",
  ACCEPTED = "ACCEPTED",
  REFUSED = "REFUSED",
}

export enum WatcherAction {
  ACCEPT = "ACCEPT",
  REFUSE = "REFUSE",
}

export enum TaskHistoryAction {
  CREATE_EVENT = "CREATE_EVENT",
  CHANGE_STATUS = "CHANGE_STATUS",
  REOPEN = "REOPEN",
  UPDATE_EVENT_TYPE = "UPDATE_EVENT_TYPE",
  DELETE_EVENT = "DELETE_EVENT",
  UPDATE_EVENT_DATETIME = "UPDATE_EVENT_DATETIME",
}

export interface TaskStatus extends OpaqueRecord {
  type?: TaskStatusType;
}

interface TaskHistory extends OpaqueRecord {
  data?: OpaqueRecord & { type?: TaskHistoryAction };
}

interface Watchers {
  total?: number;
  total_pending?: number;
  watchers?: readonly { user?: UserPatch; status?: WatcherStatus }[];
}

const columns = {
  event_type: text<"EVENT" | "TASK" | "CHECK_LIST_ITEM" | "BIRTH_DAY">(),
  /** For an occurrence: the item that it repeats. */
  parent_id: text(),
  creator: object<Partial<UserPatch>>(),
  status: object<TaskStatus>(),
  statuses: list<TaskStatus>(),
  histories: list<TaskHistory>(),
  watchers_data: object<Watchers>(),
  attachment_files: list<MessageFile>(),
  images: list<MessageFile>(),
  links_data: list<LinkPreview>(),
  check_list: list(),
  children: list(),
  time_data: object(),
  created_at: date,
  updated_at: date,
  name: text(),
  title: text(),
  content: text(),
  from_date: text(),
  to_date: text(),
  tz_name: text(),
  reminder_type: text(),
  reminder_at: text(),
  priority: text(),
  priority_level_id: text(),
  label: text(),
  group_chat_id: text(),
  tz: number,
  overdue_days: number,
  latitude: number,
  longitude: number,
  is_all_day: flag,
  have_start_date: flag,
  can_edit: flag,
  /** Made on this device while it was offline. */
  is_offline_status: flag,

  repeat_type: text<"EVERY_DAY" | "EVERY_WEEK" | "EVERY_MONTH" | "EVERY_YEAR" | "CANNOT_REPEAT">(),
  repeat_end_type: text<"FOREVER" | "COUNT" | "UNTIL">(),
  repeat_until: text(),
  /** A text, or `{}` for none. */
  repeat_option: object<string | Record<string, never>>(),
  repeat_monthday: list<number>(),
  repeat_weekday: list<number>(),
  repeat_month: list<number>(),
  repeat_interval: number,
  repeat_count: number,
  repeat_setpos: number,
  is_repeat_forever: flag,
};

/** A to-do, a D-day, a birthday, or one occurrence of a repeating item. */
export interface PlannerItem extends RowOf<typeof columns> {}

export interface PlannerItemPatch extends PatchOf<typeof columns> {
  /** Which occurrences a change of a repeating item hits. */
  action_target?: "EVENT_AND_CHILDREN" | "ONLY_THIS_EVENT" | "EVENT_AND_FUTURE";
}

export const TaskModel = defineModel<PlannerItem>(TableName.tasks, columns, ["parent_id"]);

export const EventListByDateModel = defineModel(TableName.event_list_by_date, { list_by_date: object() });
