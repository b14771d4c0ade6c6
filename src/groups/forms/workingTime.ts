/** The working time in which members of a group may write: the form's values and the service's settings. */
import type { GroupSettings } from "@/database/records/Group";
import { CountryCode } from "@/locales/CountryCode";
import { getTimezoneOffset } from "@/locales/countries";

export interface WorkingTimeValues {
  isOn: boolean;
  /** HH:mm. */
  start: string;
  end: string;
  /** Weekdays, counted from 0 for Monday. */
  days: readonly number[];
  country: string;
}

const WHOLE_WEEK = [0, 1, 2, 3, 4, 5, 6];

export function readWorkingTime(settings?: GroupSettings, usualCountry: string = CountryCode.KR): WorkingTimeValues {
  const time = settings?.working_times?.[0];
  return {
    isOn: Boolean(settings?.has_check_working_time),
    start: time?.start_time || "08:00",
    end: time?.end_time || "18:00",
    days: Array.isArray(time?.days_of_week) ? time.days_of_week : WHOLE_WEEK,
    country: time?.country_code || usualCountry,
  };
}

/** Includes the times even if they are switched off, so that they are kept for the next time. */
export const toWorkingTimeSettings = ({ isOn, start, end, days, country }: WorkingTimeValues): GroupSettings => ({
  has_check_working_time: isOn,
  working_times: [
    { start_time: start, end_time: end, days_of_week: days, tz: getTimezoneOffset(country), country_code: country },
  ],
});
