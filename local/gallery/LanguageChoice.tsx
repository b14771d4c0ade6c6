/*
 * Lets the user switch the gallery's language directly through the translator; the address keeps
 * its old language until a section link, which includes the current one, is followed.
 */
import { Spacing } from "@/kit/theme/tokens";
import { translator, useTranslator } from "@/locales/translator";

/**
 * The keys are the codes given to the translator.
 */
const LANGUAGES = { en: "English", ko: "한국어", vi: "Tiếng Việt", cn: "中文" };

export function LanguageChoice() {
  const { language } = useTranslator();
  return (
    <select
      aria-label="Gallery language"
      value={language}
      style={{ margin: Spacing.xs, font: "inherit" }}
      onChange={(event) => translator.changeLanguage(event.target.value)}
    >
      {Object.entries(LANGUAGES).map(([code, name]) => (
        <option key={code} value={code}>
          {name}
        </option>
      ))}
    </select>
  );
}
