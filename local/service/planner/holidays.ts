/** Marks a holiday that is not a day off. The lists are by "MM-DD" and hold only holidays with a fixed date. */
const OBSERVANCE = true;

/**
 * The outer key is a country code in capitals. An entry with a name alone is a day off.
 */
const HOLIDAYS: Record<string, Record<string, [name: string, isObservance?: boolean]>> = {
  KR: {
    "01-01": ["New Year's Day"],
    "02-14": ["Valentine's Day", OBSERVANCE],
    "03-01": ["Independence Movement Day"],
    "04-05": ["Arbor Day", OBSERVANCE],
    "05-05": ["Children's Day"],
    "06-06": ["Memorial Day"],
    "07-17": ["Constitution Day", OBSERVANCE],
    "08-15": ["Liberation Day"],
    "09-07": ["Social Welfare Day", OBSERVANCE],
    "10-03": ["National Foundation Day"],
    "10-09": ["Hangul Day"],
    "11-11": ["Farmers' Day", OBSERVANCE],
    "12-25": ["Christmas Day"],
  },
  VN: {
    "01-01": ["New Year's Day"],
    "04-30": ["Reunification Day"],
    "05-01": ["Labour Day"],
    "09-02": ["National Day"],
    "10-20": ["Vietnamese Women's Day", OBSERVANCE],
    "11-20": ["Teachers' Day", OBSERVANCE],
  },
  US: {
    "01-01": ["New Year's Day"],
    "06-19": ["Juneteenth"],
    "07-04": ["Independence Day"],
    "10-31": ["Halloween", OBSERVANCE],
    "11-11": ["Veterans Day"],
    "12-25": ["Christmas Day"],
  },
  CN: {
    "01-01": ["New Year's Day"],
    "05-01": ["Labour Day"],
    "09-10": ["Teachers' Day", OBSERVANCE],
    "10-01": ["National Day"],
  },
};

/**
 * Turns "KR" into "holidays-kr". The planner's settings use this code as their key, so the default
 * setting and the day lists must both build it here.
 */
export const holidayCodeOf = (country: string): string => `holidays-${country.toLowerCase()}`;

/**
 * Derived from the lists, so a country added above is offered at once. A person whose country has
 * no list still gets a code in the settings, but it matches no set and shows no holidays.
 */
export const HOLIDAY_SETS = Object.keys(HOLIDAYS).map((country) => ({
  country_code: country,
  holiday_code: holidayCodeOf(country),
}));

/** `day` is "YYYY-MM-DD". */
export const holidaysOn = (day: string, countries: string[]) =>
  countries.flatMap((country) => {
    // For "2024-05-05" the key is "05-05". An unknown country or an ordinary day falls back to the
    // empty array, which leaves `name` undefined, and `flatMap` then drops the empty result.
    const [name, isObservance] = HOLIDAYS[country]?.[day.slice(5)] ?? [];
    if (!name) return [];
    return {
      id: `${country}-${day}`,
      holiday_name: name,
      is_public_holiday: !isObservance,
      country_code: country,
      from_date: day,
      to_date: day,
    };
  });
