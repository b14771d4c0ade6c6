// Inside the picker a day is a text "YYYY/MM/DD". Such texts compare in the order of their days.
import type { DateInput, OptionalDate } from "@/formats/dates/dateValue";
import { formatDate } from "@/formats/dates/formatDate";

export const toDayText = (date: DateInput): string => formatDate(date, "YYYY/MM/DD");

export const getToday = (): string => toDayText(Date.now());

/** Null, an empty text and an unreadable date are no day. */
export const readDay = (date: OptionalDate): string | undefined => (date && toDayText(date)) || undefined;
