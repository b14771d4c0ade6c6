/** The editor's form for a new or an existing item. */
import type { MessageFile } from "@/database/records/MessageContent";
import {
  EventPriority,
  EventType,
  PlannerEntryType,
  type PlannerItem,
  type WatcherEntry,
} from "@/database/records/PlannerItem";
import { endOfDay, startOfDay } from "@/formats/dates/arithmetic";
import type { DateInput } from "@/formats/dates/dateValue";
import { MediaType } from "@/formats/MediaType";
import { type ListedFile, toPickerFiles } from "@/media";
import { withUserChanges } from "@/services/input/withUserChanges";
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
  eventType?: PlannerEntryType;
  fromDate?: DateInput;
  /** The text. */
  content?: string;
  name?: string;
  files?: readonly MessageFile[];
  /** The memo folder that the contents come from. It can be locked. */
  memoFolderId?: string;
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
export const newForm = (
  eventType: PlannerEntryType = PlannerEntryType.TASK,
  day: DateInput = Date.now(),
  defaultLevelId?: string,
): PlannerForm => ({
  event_type: eventType,
  name: "",
  title: "",
  ...defaultPriority(defaultLevelId),
  check_list: [NEXT_LINE],
  ...wholeDays(day, day),
  watchers: [],
  attachment_files: [],
  images: [],
});

/** What a new item takes over from a message. */
export function contentsOf({
  name,
  content,
  files,
}: Pick<NewItem, "name" | "content" | "files">): Partial<PlannerForm> {
  const listed = toPickerFiles(files);
  const attachment_files = listed.filter(({ file_type }) => file_type === MediaType.file);
  const images = listed.filter(({ file_type }) => file_type === MediaType.photo || file_type === MediaType.video);
  return {
    ...(name && { name }),
    ...(content && { title: content }),
    ...(attachment_files.length > 0 && { attachment_files }),
    ...(images.length > 0 && { images }),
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

const FIELDS_THAT_BELONG_TOGETHER = [
  ["from_date", "to_date"],
  ["priority", "priority_level_id", "label"],
] as const;

/** Returns the present form with the changes that the user has made to an earlier one. */
export function withEdits(unedited: PlannerForm, edited: PlannerForm, present: PlannerForm): PlannerForm {
  const form = withUserChanges(unedited, edited, present, FIELDS_THAT_BELONG_TOGETHER);
  // Lines that others have added come last, but the empty line has to.
  const next = edited.check_list.at(-1) ?? NEXT_LINE;
  return { ...form, check_list: [...form.check_list.filter(({ key }) => key !== next.key), next] };
}
