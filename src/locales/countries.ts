import { format } from "@/foundation/format";
import { LANGUAGE_TABLE } from "./languageTable";
import { type Translate, translator } from "./translator";

/** The countries in which the service can verify a phone number. */
export const SUPPORTED_COUNTRIES: readonly string[] =
  "KR VN JP TW ES US UZ DE EG ID PH MX AR IN GB SA PE DZ IQ ZA FR IT BR AT CH LI LU BE CO".split(" ");

/** Used for a missing or unknown country, because the service is based in Korea. */
const KOREA_OFFSET = 9;

const findRow = (country?: string | null) => LANGUAGE_TABLE.find(({ code }) => code === country);

export const getNationName = (country?: string | null): string =>
  translator.t(findRow(country)?.nation ?? "title_nation_south_korea");

export const getTimezoneOffset = (country?: string | null): number => findRow(country)?.timezoneOffset ?? KOREA_OFFSET;

/** For instance "(GMT +5.5)". */
export function getGmtLabel(country: string | null | undefined, t: Translate): string {
  const offset = getTimezoneOffset(country);
  return format(t("title_choose_timezone_gmt"), offset > 0 ? `+${offset}` : offset);
}

export const getProfileCountry = (
  profile?: { country?: string | null; user?: { country?: string | null } | null } | null,
): string | undefined => profile?.user?.country || profile?.country || undefined;

/** The present time in an IANA zone as "HH:mm". Not `hour12: false`, which writes midnight as 24. */
export const getCurrentTimeInZone = (timeZone: string): string =>
  new Date().toLocaleTimeString("en-US", { timeZone, hour: "2-digit", minute: "2-digit", hourCycle: "h23" });
