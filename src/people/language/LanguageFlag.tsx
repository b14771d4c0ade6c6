/*
 * Gives the flags of all language rows and fields the same width.
 */
import { CountryFlag } from "@/kit/country/CountryFlag";

export const LanguageFlag = ({ code }: { code: string }) => <CountryFlag code={code} width={28} />;
