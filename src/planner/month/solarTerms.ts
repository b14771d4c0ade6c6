import type { TextKey } from "@/locales/translator";

/**
 * Two terms for each Gregorian month, starting with January: name, earliest day in the month, and label for the cell.
 */
export const SOLAR_TERMS: readonly (readonly [name: string, earliestDay: number, label: TextKey])[] = [
  ["小寒", 5, "title_calendar_lunar_lesser_cold_short"],
  ["大寒", 19, "title_calendar_lunar_greater_cold_short"],
  ["立春", 3, "title_calendar_lunar_beginning_of_spring_short"],
  ["雨水", 18, "title_calendar_lunar_rain_water_short"],
  ["惊蛰", 5, "title_calendar_lunar_awakening_of_insects_short"],
  ["春分", 20, "title_calendar_lunar_spring_equinox_short"],
  ["清明", 4, "title_calendar_lunar_clear_and_bright_short"],
  ["谷雨", 19, "title_calendar_lunar_grain_rain_short"],
  ["立夏", 5, "title_calendar_lunar_beginning_of_summer_short"],
  ["小满", 20, "title_calendar_lunar_lesser_fullness_of_grain_short"],
  ["芒种", 5, "title_calendar_lunar_grain_in_ear_short"],
  ["夏至", 20, "title_calendar_lunar_summer_solstice_short"],
  ["小暑", 6, "title_calendar_lunar_lesser_heat_short"],
  ["大暑", 22, "title_calendar_lunar_greater_heat_short"],
  ["立秋", 7, "title_calendar_lunar_beginning_of_autumn_short"],
  ["处暑", 22, "title_calendar_lunar_end_of_heat_short"],
  ["白露", 7, "title_calendar_lunar_white_dew_short"],
  ["秋分", 22, "title_calendar_lunar_autumn_equinox_short"],
  ["寒露", 7, "title_calendar_lunar_cold_dew_short"],
  ["霜降", 23, "title_calendar_lunar_frosts_descent_short"],
  ["立冬", 7, "title_calendar_lunar_beginning_of_winter_short"],
  ["小雪", 21, "title_calendar_lunar_lesser_snow_short"],
  ["大雪", 6, "title_calendar_lunar_greater_snow_short"],
  ["冬至", 21, "title_calendar_lunar_winter_solstice_short"],
];
