/*
 * Collects the translated names, month format and button labels of the picker.
 */
import type { Translate } from "@/locales/translator";

/**
 * The translation keys number Sunday as 7, but the arrays begin with it, so that weekday 0 finds
 * Sunday's name.
 */
const SUNDAY_FIRST = [7, 1, 2, 3, 4, 5, 6] as const;
const MONTHS = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12] as const;

export const getPickerConfigs = (t: Translate) => ({
  dayNames: SUNDAY_FIRST.map((day) => t(`title_app_date_day_names_${day}`)),
  dayNamesShort: SUNDAY_FIRST.map((day) => t(`title_app_date_day_names_short_${day}`)),
  monthNames: MONTHS.map((month) => t(`title_app_date_month_names_${month}`)),
  monthYearFormat: t("app_date_MMMYYYY"),
  buttonSelect: t("btn_calendar_select"),
  buttonCancel: t("btn_calendar_cancel"),
});

export type PickerConfigs = ReturnType<typeof getPickerConfigs>;
