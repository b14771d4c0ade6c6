// Inside the picker, days are "YYYY/MM/DD" texts, which can be compared as strings.
import type { DateInput, OptionalDate } from "@/formats/dates/dateValue";
import { formatDate } from "@/formats/dates/formatDate";

export const toDayText = (date: DateInput): string => formatDate(date, "YYYY/MM/DD");

export const getToday = (): string => toDayText(Date.now());

/** Returns nothing for null, an empty text or an unreadable date. */
export const readDay = (date: OptionalDate): string | undefined => (date && toDayText(date)) || undefined;
