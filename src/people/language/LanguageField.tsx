/*
 * Shows the current language of the interface as a button that opens a menu of languages. Choosing
 * another one leads through a confirmation to `chooseLanguage`. The field keeps no choice of its
 * own but follows the translator, so a cancelled confirmation leaves nothing to undo.
 */
import { type MouseEvent, useId } from "react";
import { openMenu } from "@/kit/dialogs/openMenu";
import { ChevronDownIcon } from "@/kit/icons/ChevronDownIcon";
import { styled } from "@/kit/theme/styled";
import { ButtonHeight, HOVER_TINT, Radius, Spacing } from "@/kit/theme/tokens";
import { getLanguageCountryCode, getLanguageTitle } from "@/locales/languages";
import { useTranslator } from "@/locales/translator";
import { UI_LANGUAGE_LIST } from "@/locales/uiLanguageList";
import { askToChangeLanguage } from "./askToChangeLanguage";
import { LanguageFlag } from "./LanguageFlag";
import { chooseLanguage } from "./languageChoice";

const Column = styled.div({ display: "flex", flexDirection: "column", gap: Spacing.xs, padding: Spacing.sm });

const Field = styled.button(({ theme }) => ({
  display: "flex",
  alignItems: "center",
  gap: Spacing.xs,
  height: ButtonHeight.sm,
  paddingInline: Spacing.sm,
  border: `1px solid ${theme.color.lineDark}`,
  borderRadius: Radius.md,
  states: { hover: { backgroundColor: HOVER_TINT } },
}));

const Value = styled.span({ flex: 1 });

const renderFlag = (language: string) => <LanguageFlag code={getLanguageCountryCode(language)} />;

export function LanguageField() {
  const { t, language } = useTranslator();
  // Generated ids stay unique even if the field is on the page more than once.
  const labelId = useId();
  const valueId = useId();

  // Choosing the language already in use asks nothing and changes nothing.
  function confirmChoice(chosen: string) {
    if (chosen !== language) askToChangeLanguage(() => void chooseLanguage(chosen));
  }

  // `currentTarget` is the button even if the click hits the flag or the icon inside it. The menu
  // therefore starts at the left edge of the field, just below it.
  function openLanguages({ currentTarget }: MouseEvent) {
    const { left, bottom } = currentTarget.getBoundingClientRect();
    openMenu({
      left,
      top: bottom + Spacing.xxxs,
      datas: UI_LANGUAGE_LIST.map((row) => ({
        id: row.language,
        name: row.title,
        icon: renderFlag(row.language),
        isChosen: row.language === language,
      })),
      onPress: ({ id }) => confirmChoice(id),
    });
  }

  // `aria-labelledby` replaces the button's own text as its name, so it refers to both the label
  // and the current value.
  return (
    <Column>
      <span id={labelId}>{t("title_choose_language")}</span>
      <Field aria-haspopup="menu" aria-labelledby={`${labelId} ${valueId}`} onClick={openLanguages}>
        {renderFlag(language)}
        <Value id={valueId}>{getLanguageTitle(language)}</Value>
        <ChevronDownIcon size={18} />
      </Field>
    </Column>
  );
}
