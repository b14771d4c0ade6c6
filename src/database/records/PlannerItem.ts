/** Other people write these rows too, so every list and object that is drawn has a shape that is checked. */
import { date, flag, number, object, text } from "@/database/schema/columns";
import { defineModel, type PatchOf, type RowOf } from "@/database/schema/Model";
import { shapedList, shapedObject } from "@/database/schema/shapedColumns";
import { TableName } from "@/database/schema/TableName";
import { FILE_SHAPE, LINK_SHAPE, PERSON_SHAPE } from "./contentColumn";
import type { LinkPreview, MessageFile } from "./MessageContent";
import type { UserPatch } from "./User";

export enum EventType {
  /** A D-day. */
  EVENT = "EVENT",
  TASK = "TASK",
  CHECK_LIST_ITEM = "CHECK_LIST_ITEM",
  BIRTH_DAY = "BIRTH_DAY",
}

/** The kinds of items that a user can create. */
export const PlannerEntryType = { TASK: EventType.TASK, EVENT: EventType.EVENT } as const;
export type PlannerEntryType = (typeof PlannerEntryType)[keyof typeof PlannerEntryType];

/** The most urgent first. */
export enum EventPriority {
  S = "S",
  A = "A",
  B = "B",
  C = "C",
  D = "D",
  E = "E",
}

export enum RepeatType {
  EVERY_DAY = "EVERY_DAY",
  EVERY_WEEK = "EVERY_WEEK",
  EVERY_MONTH = "EVERY_MONTH",
  EVERY_YEAR = "EVERY_YEAR",
  CANNOT_REPEAT = "CANNOT_REPEAT",
}

/** With the third option, `repeat_monthday` and `repeat_month` apply. Only the service interprets the other options. */
export enum RepeatOption {
  REPEAT_MONTH_OPTION_1 = "REPEAT_MONTH_OPTION_1",
  REPEAT_MONTH_OPTION_2 = "REPEAT_MONTH_OPTION_2",
  REPEAT_MONTH_OPTION_3 = "REPEAT_MONTH_OPTION_3",
  REPEAT_YEAR_OPTION_1 = "REPEAT_YEAR_OPTION_1",
  REPEAT_YEAR_OPTION_2 = "REPEAT_YEAR_OPTION_2",
  REPEAT_YEAR_OPTION_3 = "REPEAT_YEAR_OPTION_3",
}

export enum RepeatEndType {
  FOREVER = "FOREVER",
  LIMIT = "COUNT",
  REPEAT_UNTIL = "UNTIL",
}

/** Which occurrences of a repeating item a change applies to. */
export enum ActionTarget {
  EVENT_AND_CHILDREN = "EVENT_AND_CHILDREN",
  ONLY_THIS_EVENT = "ONLY_THIS_EVENT",
  EVENT_AND_FUTURE = "EVENT_AND_FUTURE",
}

export enum ReminderType {
  TIME_OF_EVENT = "TIME_OF_EVENT",
  BEFORE_15_MINS = "BEFORE_15_MINS",
  BEFORE_30_MINS = "BEFORE_30_MINS",
  BEFORE_1_HOUR = "BEFORE_1_HOUR",
  BEFORE_2_HOURS = "BEFORE_2_HOURS",
  BEFORE_3_HOURS = "BEFORE_3_HOURS",
}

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

/** One of a person's status columns. */
export interface TaskStatus {
  id: string;
  name?: string;
  /** The abbreviation that is shown for the status. */
  character?: string;
  color?: string;
  position: number;
  /** Missing in a column that the person created. */
  type?: TaskStatusType;
}

/** A line of the check list. Until it is saved, it has only a title. */
export interface ChecklistItem {
  id?: string;
  title?: string;
  status?: TaskStatus;
}

export interface WatcherEntry {
  id: string;
  user?: UserPatch;
  status?: WatcherStatus;
}

export interface WatchersData {
  total?: number;
  total_pending?: number;
  watchers?: readonly WatcherEntry[];
}

export interface HistoryEntry {
  id: string;
  created_at?: string | number;
  actor?: UserPatch;
  data?: { type?: TaskHistoryAction; from_event_type?: EventType; to_event_type?: EventType };
  from_status?: TaskStatus;
  to_status?: TaskStatus;
  check_list_item?: ChecklistItem;
}

export interface TimeData {
  /** "HH:mm" texts. */
  times?: readonly { start_time?: string }[];
  /** True when missing. */
  is_alarm?: boolean;
  /** Whether the item was postponed. */
  is_delay?: boolean;
  reminder_alarm_type?: ReminderType | "NONE";
}

/** The reference to a further occurrence, which is stored in the first item of the series. */
export interface OccurrenceRef {
  id?: string;
  from?: string;
  to?: string;
  /** The ids of the occurrence's own check-list lines, by position. */
  check_list?: readonly string[];
}

export interface PriorityColors {
  color?: string;
  background_color?: string;
}

/** The colours that a person has given to a priority. */
export interface PriorityLevel extends PriorityColors {
  id: string;
  level: EventPriority;
}

const USER = { ...PERSON_SHAPE, id: "text", phone: "text" } as const;
export const STATUS_SHAPE = {
  id: "text",
  name: "text",
  character: "text",
  color: "text",
  position: "number",
  type: "text",
} as const;

const COLORS = { color: "text", background_color: "text" } as const;
export const PRIORITIES_SHAPE = {
  colors: [COLORS],
  event_priorities: [{ ...COLORS, id: "text!", level: "text!" }],
} as const;

const LINE = { id: "text", title: "text", status: STATUS_SHAPE } as const;

const columns = {
  event_type: text<EventType>(),
  /** Only in a further occurrence: the id of the first item of the series. */
  parent_id: text(),
  creator: shapedObject<Partial<UserPatch>>(USER),
  status: shapedObject<Partial<TaskStatus>>(STATUS_SHAPE),
  /** The status columns of the item's creator. */
  statuses: shapedList<TaskStatus>(STATUS_SHAPE),
  /** Oldest first. */
  histories: shapedList<HistoryEntry>({
    id: "text",
    created_at: "scalar",
    actor: USER,
    data: { type: "text", from_event_type: "text", to_event_type: "text" },
    from_status: STATUS_SHAPE,
    to_status: STATUS_SHAPE,
    check_list_item: LINE,
  }),
  watchers_data: shapedObject<WatchersData>({
    total: "number",
    total_pending: "number",
    watchers: [{ id: "text", user: USER, status: "text" }],
  }),
  attachment_files: shapedList<MessageFile>(FILE_SHAPE),
  images: shapedList<MessageFile>(FILE_SHAPE),
  links_data: shapedList<LinkPreview>(LINK_SHAPE),
  check_list: shapedList<ChecklistItem>(LINE),
  children: shapedList<OccurrenceRef>({ id: "text", from: "text", to: "text", check_list: ["text"] }),
  time_data: shapedObject<TimeData>({ times: [{ start_time: "text" }], reminder_alarm_type: "text" }),
  created_at: date,
  updated_at: date,
  /** The title line. */
  name: text(),
  /** The text below the title line. */
  title: text(),
  content: text(),
  from_date: text(),
  to_date: text(),
  tz_name: text(),
  reminder_type: text(),
  reminder_at: text(),
  priority: text<EventPriority>(),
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
  /** Whether the item was created on this device while it was offline, and has not been sent yet. */
  is_offline_status: flag,

  repeat_type: text<RepeatType>(),
  repeat_end_type: text<RepeatEndType>(),
  repeat_until: text(),
  /** `{}` when there is none. */
  repeat_option: object<RepeatOption | Record<string, never>>(),
  repeat_monthday: shapedList<number>("number"),
  /** Counted from 0 for Monday. */
  repeat_weekday: shapedList<number>("number"),
  repeat_month: shapedList<number>("number"),
  repeat_interval: number,
  repeat_count: number,
  repeat_setpos: number,
  is_repeat_forever: flag,
};

/** A to-do, a D-day, a birthday, or one occurrence of a repeating item. */
export interface PlannerItem extends RowOf<typeof columns> {}

export interface PlannerItemPatch extends PatchOf<typeof columns> {
  action_target?: ActionTarget;
  /** The occurrence that becomes the first item of the series when only the present first one is changed. */
  related?: { id?: string } | null;
  /** Only in the answer to a request for the item's detail. */
  priority_level?: PriorityLevel | null;
}

export const TaskModel = defineModel<PlannerItem>(TableName.tasks, columns, ["parent_id"]);
