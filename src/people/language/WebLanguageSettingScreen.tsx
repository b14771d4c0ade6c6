/*
 * Lets the user set two languages on one screen, the target of translations and the language of
 * the interface. Picks stay in local state until the button applies those that differ from the
 * current values, one after the other, and then goes back. The possible targets are read from the
 * store, which a fetch on mounting refreshes, so stored ones can be shown before the answer comes.
 */
import { useEffect, useState } from "react";
import { useProfile } from "@/database/hooks/useProfile";
import { getSocialStore, useSocialStore } from "@/database/SocialStore";
import { logFailure } from "@/foundation/logFailure";
import { MyBottomBarButton } from "@/kit/buttons/MyBottomBarButton";
import { MyHeader } from "@/kit/headers/MyHeader";
import { MySeparator } from "@/kit/layout/MySeparator";
import { PlainScrollView, ScreenContainer } from "@/kit/layout/views";
import { goBack } from "@/kit/navigation/navigation";
import { TextBold, TextSmGrey } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { getLanguageCountryCode, getTargetLanguage } from "@/locales/languages";
import { useTranslator } from "@/locales/translator";
import { UI_LANGUAGE_LIST } from "@/locales/uiLanguageList";
import { SocialService } from "@/services/api/SocialService";
import { LanguageRadios } from "./LanguageRadios";
import { chooseTargetLanguage, showInLanguage } from "./languageChoice";

const Column = styled.div({ width: "100%", maxWidth: 600, marginInline: "auto" });
const Introduction = styled.div({ display: "grid", gap: Spacing.xxs, padding: Spacing.md });

/**
 * The code is what makes `LanguageRadios` show a flag in these rows.
 */
const DISPLAY_ROWS = UI_LANGUAGE_LIST.map((row) => ({ ...row, code: getLanguageCountryCode(row.language) }));

/** After a failure, the stored list is kept. */
function fetchTranslationLanguages(): void {
  // An answer without `languages` leaves the stored list as it is, just like a failure.
  SocialService.fetchTranslationLanguages()
    .then(({ languages }) => languages && getSocialStore().updateTranslationLanguages(languages))
    .catch((error) => logFailure("fetchTranslationLanguages", error));
}

export function WebLanguageSettingScreen() {
  const { t, language } = useTranslator();
  const targets = useSocialStore((store) => store.translationLanguages);
  const ownTarget = getTargetLanguage(useProfile(undefined, false).profile);
  // The state stays undefined until the user picks something, so the default follows the profile
  // even if that loads after the first render. As an initial value of `useState`, the first target
  // would be kept.
  const [target = ownTarget, setTarget] = useState<string>();
  const [display = language, setDisplay] = useState<string>();
  // Can be passed directly because it returns nothing. React would take a returned value for a
  // cleanup function, so the promise must stay inside.
  useEffect(fetchTranslationLanguages, []);

  async function apply() {
    // There may be no target at all, if none is picked and the profile yields none. If this step
    // rejects, the display language stays and the screen is not left.
    if (target && target !== ownTarget) await chooseTargetLanguage(target);
    if (display !== language) await showInLanguage(display);
    goBack();
  }

  const targetTitle = t("title_web_language_setting_support_translate");
  const displayTitle = t("title_web_language_setting_language_display");
  // The button is outside the scroll view, so it stays in place however long the lists are.
  return (
    <ScreenContainer>
      <MyHeader title={t("title_web_language_setting")} />
      <PlainScrollView>
        <Column>
          <Introduction>
            <TextBold as="h2">{targetTitle}</TextBold>
            <TextSmGrey as="p">{t("title_web_language_setting_support_translate_desc")}</TextSmGrey>
          </Introduction>
          <LanguageRadios
            label={targetTitle}
            rows={targets.map((row) => ({ ...row, title: row.name }))}
            chosen={target}
            onChoose={setTarget}
          />
          <MySeparator isDark style={{ marginTop: Spacing.md }} />
          <Introduction>
            <TextBold as="h2">{displayTitle}</TextBold>
          </Introduction>
          <LanguageRadios label={displayTitle} rows={DISPLAY_ROWS} chosen={display} onChoose={setDisplay} />
        </Column>
      </PlainScrollView>
      <Column>
        <MyBottomBarButton title={t("btn_web_language_setting_language_submit")} onPress={apply} />
      </Column>
    </ScreenContainer>
  );
}
