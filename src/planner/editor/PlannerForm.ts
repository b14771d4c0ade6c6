/** The editor's form for a new or an existing item. */
import type { MessageFile } from "@/database/records/MessageContent";
import { EventPriority, EventType, type PlannerItem, type WatcherEntry } from "@/database/records/PlannerItem";
import { endOfDay, startOfDay } from "@/formats/dates/arithmetic";
import type { DateInput } from "@/formats/dates/dateValue";
import { MediaType } from "@/formats/MediaType";
import { type ListedFile, toPickerFiles } from "@/media";
import { type CheckLine, emptyLine } from "./checkLines";

export enum ModeScreen {
  MODE_INPUT = "MODE_INPUT",
  MODE_VIEW = "MODE_VIEW",
}

/** Does not contain the repeat rule, which the editor cannot change. A save takes it from the item. */
export interface PlannerForm {
  event_type: EventType;
  /** The title line. */
  name: string;
  /** The text below the title line. */
  title: string;
  priority: EventPriority;
  priority_level_id?: string;
  label: string;
  check_list: readonly CheckLine[];
  /** ISO texts. An item may have no start. */
  from_date?: string;
  to_date?: string;
  watchers: readonly WatcherEntry[];
  attachment_files: readonly ListedFile[];
  images: readonly ListedFile[];
}

export interface NewItem {
  eventType?: EventType;
  fromDate?: DateInput;
  /** The text. */
  content?: string;
  name?: string;
  files?: readonly MessageFile[];
}

const NEXT_LINE = emptyLine("next");

const defaultPriority = (levelId: string | undefined) => ({
  priority: EventPriority.A,
  priority_level_id: levelId,
  label: "#FEE7CC",
});

export const wholeDays = (first: DateInput, last: DateInput) => ({
  from_date: startOfDay(first).toISOString(),
  to_date: endOfDay(last).toISOString(),
});

/** `defaultLevelId` is the id of the user's level A. */
export function newForm(start: NewItem, defaultLevelId: string | undefined): PlannerForm {
  const day = start.fromDate ?? Date.now();
  const files = toPickerFiles(start.files);
  return {
    event_type: start.eventType ?? EventType.TASK,
    name: start.name ?? "",
    title: start.content ?? "",
    ...defaultPriority(defaultLevelId),
    check_list: [NEXT_LINE],
    ...wholeDays(day, day),
    watchers: [],
    attachment_files: files.filter(({ file_type }) => file_type === MediaType.file),
    images: files.filter(({ file_type }) => file_type === MediaType.photo || file_type === MediaType.video),
  };
}

export function formOf(item: PlannerItem, defaultLevelId: string | undefined): PlannerForm {
  const { name, title, priority, label } = item;
  // Only sent when the user chooses another level, since the service keeps the present one.
  const priority_level_id = (item.is_offline_status && item.priority_level_id) || undefined;
  const lines = item.check_list.map(({ id, title = "" }, index) => ({ key: id ?? String(index), id, title }));
  return {
    event_type: item.event_type || EventType.EVENT,
    name,
    title,
    // A D-day has no priority, but would need one if the user turns it into a to-do.
    ...(priority ? { priority, priority_level_id, label } : defaultPriority(defaultLevelId)),
    check_list: [...lines, NEXT_LINE],
    from_date: (item.have_start_date && item.from_date) || undefined,
    to_date: item.to_date || undefined,
    watchers: item.watchers_data.watchers ?? [],
    attachment_files: toPickerFiles(item.attachment_files),
    images: toPickerFiles(item.images),
  };
}
