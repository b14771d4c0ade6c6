import { CountryFlag } from "@/kit/country/CountryFlag";
import { GlobeIcon } from "@/kit/icons/GlobeIcon";
import { GLOBAL_COUNTRY } from "@/locales/countryTable";

/** Shows a globe for a community without a certain country. */
export function CommunityFlag({ code, width, height = 20 }: { code: string; width?: number; height?: number }) {
  if (code === GLOBAL_COUNTRY.code) return <GlobeIcon size={height} style={{ flex: "none" }} />;
  return <CountryFlag code={code} width={width} height={height} />;
}
