// The one place that imports and sets up the date library. All calendar work is in the machine's time zone.
import dayjs, { type Dayjs } from "dayjs";
import customParseFormat from "dayjs/plugin/customParseFormat";

dayjs.extend(customParseFormat);

export type DateValue = Dayjs;
/** A Date, epoch milliseconds, an ISO text or a `DateValue`. */
export type DateInput = Date | DateValue | number | string;
export type OptionalDate = DateInput | null | undefined;

/** Without a date, returns the present time. */
export const dateValue = (date?: OptionalDate): DateValue => dayjs(date);

export const toDate = (date: DateInput): Date => dayjs(date).toDate();

export const toMillis = (date: OptionalDate): number => (date ? dayjs(date).valueOf() : 0);

/** A pattern without a date returns that time today. Separators need not match. */
export const parseDate = (text: string | null | undefined, pattern: string): Date | undefined =>
  text ? dayjs(text, pattern).toDate() : undefined;

export const now = (): Date => new Date();

export const nowUnixSeconds = (): number => Math.floor(Date.now() / 1000);

/** East is positive: 9 in Korea, 5.5 in India, -5 in New York in winter. */
export const getTimezoneOffsetHours = (): number => 0 - new Date().getTimezoneOffset() / 60;
