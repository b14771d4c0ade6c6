/*
 * Lets the user pick the language of the interface from a sheet of cards. A click only moves the
 * local choice; the button asks for confirmation, and after that the sheet closes and the language
 * is switched. A long press on a card reveals the development variants of its language.
 */
import { useState } from "react";
import { showFailure, withdrawFailure } from "@/kit/feedback/toasts";
import { CheckboxShape, MyCheckbox } from "@/kit/inputs/MyCheckbox";
import { useArrowKeys } from "@/kit/layout/useArrowKeys";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import type { Theme } from "@/kit/theme/themes";
import { Radius, Spacing } from "@/kit/theme/tokens";
import { getBaseLanguage, getLanguageDescriptor, isDevLanguage } from "@/locales/languages";
import { useTranslator } from "@/locales/translator";
import { UI_LANGUAGE_LIST } from "@/locales/uiLanguageList";
import { getErrorMessage } from "@/services/http/ApiError";
import { askToChangeLanguage } from "./askToChangeLanguage";
import { LanguageRow } from "./LanguageRow";
import { LanguageSheet } from "./LanguageSheet";
import { chooseLanguage } from "./languageChoice";

const Cards = styled.div({ display: "grid", gap: Spacing.xs, padding: Spacing.md });

const cardStyleOf = (isChosen: boolean, { color }: Theme) => ({
  alignItems: "flex-start",
  padding: Spacing.sm,
  border: `1px solid ${isChosen ? color.primary : color.lineDark}`,
  borderRadius: Radius.md,
});

const close = () => modalManager.close(ModalName.CHANGE_LANGUAGE_MODAL);

/** Returns the languages, each followed by its development variant if the user has revealed that. */
function listLanguages(revealed: readonly string[]) {
  const codes = UI_LANGUAGE_LIST.map(({ language }) => language);
  const withVariant = (base: string) => codes.filter((code) => getBaseLanguage(code) === base);
  // If "xx" is revealed, all codes with the base "xx" take its place, in the order of the list;
  // other bases stay single. A code without a descriptor becomes an empty array, which `flatMap`
  // removes.
  return codes
    .filter((code) => !isDevLanguage(code))
    .flatMap((base) => (revealed.includes(base) ? withVariant(base) : base))
    .flatMap((code) => getLanguageDescriptor(code) ?? []);
}

export function ChangeLanguageModal() {
  const { t, language } = useTranslator();
  const theme = useTheme();
  const walk = useArrowKeys();
  const [chosen, setChosen] = useState<string>(language);
  // If a development variant is in use, its base starts out revealed. Otherwise the current
  // language would have no card.
  const [revealed, setRevealed] = useState(isDevLanguage(language) ? [getBaseLanguage(language)] : []);

  function apply() {
    close();
    // Takes back the failure shown for an earlier attempt. The key has to be the same as in
    // `showFailure` below.
    withdrawFailure("chooseLanguage");
    // Not awaited, as the sheet is already closed. For the same reason a failure is reported
    // through the callback and not in the sheet.
    void chooseLanguage(chosen, (error) => showFailure("chooseLanguage", getErrorMessage(error)));
  }

  // A long press adds the code of the card to `revealed`. Repeated codes and those of variants
  // change nothing, because the list only asks whether a base is included.
  return (
    <LanguageSheet buttonTitle={t("btn_app_apply")} onSubmit={() => askToChangeLanguage(apply)} onClose={close}>
      <Cards role="radiogroup" aria-label={t("title_choose_language")} onKeyDown={walk}>
        {listLanguages(revealed).map((item) => (
          <MyCheckbox
            key={item.language}
            type={CheckboxShape.CIRCLE}
            isChecked={item.language === chosen}
            rightComponent={<LanguageRow item={item} isSelected={item.language === chosen} />}
            style={cardStyleOf(item.language === chosen, theme)}
            onClick={() => setChosen(item.language)}
            onLongPress={() => setRevealed((before) => [...before, item.language])}
          />
        ))}
      </Cards>
    </LanguageSheet>
  );
}
