import { type MouseEvent, useId } from "react";
import { getFlagUrl } from "@/formats/mediaAddresses";
import { AlertButtonStyle } from "@/kit/dialogs/AlertButtonStyle";
import { openMenu } from "@/kit/dialogs/openMenu";
import { showAlert } from "@/kit/dialogs/showAlert";
import { ChevronDownIcon } from "@/kit/icons/ChevronDownIcon";
import { MyImage } from "@/kit/pictures/MyImage";
import { styled } from "@/kit/theme/styled";
import { ButtonHeight, HOVER_TINT, Radius, Spacing } from "@/kit/theme/tokens";
import { getLanguageCountryCode, getLanguageTitle } from "@/locales/languages";
import { useTranslator } from "@/locales/translator";
import { UI_LANGUAGE_LIST } from "@/locales/uiLanguageList";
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

const FLAG = { flex: "none", width: 28, height: 20, overflow: "hidden", borderRadius: Radius.xxs };
const renderFlag = (country: string) => <MyImage source={getFlagUrl(country)} containerStyle={FLAG} />;

export function LanguageField() {
  const { t, language } = useTranslator();
  const labelId = useId();
  const valueId = useId();

  function confirmChoice(chosen: string) {
    if (chosen === language) return;
    showAlert({
      message: t("title_setting_language_confirm"),
      buttons: [
        { text: t("btn_app_cancel"), style: AlertButtonStyle.CANCEL },
        { text: t("btn_app_ok"), onPress: () => void chooseLanguage(chosen) },
      ],
    });
  }

  function openLanguages({ currentTarget }: MouseEvent) {
    const { left, bottom } = currentTarget.getBoundingClientRect();
    openMenu({
      left,
      top: bottom + Spacing.xxxs,
      datas: UI_LANGUAGE_LIST.map((row) => ({ id: row.language, name: row.title, icon: renderFlag(row.code) })),
      onPress: ({ id }) => confirmChoice(id),
    });
  }

  return (
    <Column>
      <span id={labelId}>{t("title_choose_language")}</span>
      <Field aria-haspopup="menu" aria-labelledby={`${labelId} ${valueId}`} onClick={openLanguages}>
        {renderFlag(getLanguageCountryCode(language))}
        <Value id={valueId}>{getLanguageTitle(language)}</Value>
        <ChevronDownIcon size={18} />
      </Field>
    </Column>
  );
}
