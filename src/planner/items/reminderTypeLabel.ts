/*
 * Turns a stored reminder type into its translated label by way of a table of text keys.
 */
import { ReminderType } from "@/database/records/PlannerItem";
import type { TextKey, Translate } from "@/locales/translator";

/**
 * The key type admits undefined, so a missing type can be looked up without a check before it.
 */
const LABELS = new Map<string | undefined, TextKey>([
  [ReminderType.TIME_OF_EVENT, "title_cagendar_reminder_time_of_event"],
  [ReminderType.BEFORE_15_MINS, "title_cagendar_reminder_before_time_15_minute"],
  [ReminderType.BEFORE_30_MINS, "title_cagendar_reminder_before_time_30_minute"],
  [ReminderType.BEFORE_1_HOUR, "title_cagendar_reminder_before_time_1_hour"],
  [ReminderType.BEFORE_2_HOURS, "title_cagendar_reminder_before_time_2_hour"],
  [ReminderType.BEFORE_3_HOURS, "title_cagendar_reminder_before_time_3_hour"],
]);

export function reminderTypeLabel(type: string | undefined, t: Translate): string {
  // A type outside the table, undefined included, finds no key and gives an empty label.
  const key = LABELS.get(type);
  return key ? t(key) : "";
}
