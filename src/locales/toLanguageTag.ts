import { DEV_SUFFIX } from "./LanguageCode";

/** Three of our language codes are no language tags. */
const LANGUAGE_TAGS = new Map([
  ["cn", "zh"],
  ["jp", "ja"],
  ["eg", "ar"],
]);

/** The name by which the platform knows a language: for number formats, the choice of glyphs and screen readers. */
export function toLanguageTag(language: string): string {
  const base = language.replace(DEV_SUFFIX, "");
  return LANGUAGE_TAGS.get(base) ?? base;
}
