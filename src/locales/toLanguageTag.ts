import { DEV_SUFFIX } from "./LanguageCode";

/** The three of our language codes that are not language tags. */
const LANGUAGE_TAGS = new Map([
  ["cn", "zh"],
  ["jp", "ja"],
  ["eg", "ar"],
]);

/** Returns the standard language tag, for number formats, fonts and screen readers. */
export function toLanguageTag(language: string): string {
  const base = language.replace(DEV_SUFFIX, "");
  return LANGUAGE_TAGS.get(base) ?? base;
}
