/** Decides which separators are shown between two messages. */
import type { Message } from "@/database/records/Message";
import { isSameDay } from "@/formats/dates/comparisons";
import { dateValue } from "@/formats/dates/dateValue";
import { formatLocalDate } from "@/formats/dates/formatDate";
import type { Translate } from "@/locales/translator";

/** The date to show above the message, if it begins a day. Scheduled messages are grouped by their own days. */
export function getSeparatorDate(message: Message, previous: Message | undefined): Date | undefined {
  const date = message.schedule_at ?? message.delivered_at;
  const previousDate = message.schedule_at ? previous?.schedule_at : previous?.delivered_at;
  return isSameDay(date, previousDate) ? undefined : date;
}

/** Compares with both neighbours, since the last read message itself may have been deleted or hidden. */
export const isFirstUnread = (message: Message, previous: Message | undefined, lastRead: number | undefined): boolean =>
  lastRead !== undefined && previous !== undefined && previous.message_id <= lastRead && lastRead < message.message_id;

export function getDayLabel(date: Date, t: Translate): string {
  const today = dateValue();
  if (today.isSame(date, "day")) return t("title_time_today");
  if (today.isSame(date, "year") && today.subtract(1, "day").isSame(date, "day")) return t("title_time_yesterday");
  return formatLocalDate(date);
}
