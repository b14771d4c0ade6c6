import type { Holiday } from "@/database/records/DayEntry";
import type { Theme } from "@/kit/theme/themes";

export const isPublicHolidayOfCountry = (
  holidays: readonly Holiday[] | undefined,
  country: string | undefined,
): boolean => holidays?.some((holiday) => holiday.is_public_holiday && holiday.country_code === country) ?? false;

/** Red for a public holiday of the user's country, green for one of another country, nothing for all others. */
export function getHolidayColor(
  holidays: readonly Holiday[] | undefined,
  country: string | undefined,
  { color }: Theme,
) {
  if (isPublicHolidayOfCountry(holidays, country)) return color.accents.primary;
  return holidays?.some((holiday) => holiday.is_public_holiday) ? color.secondaryGreen : undefined;
}
