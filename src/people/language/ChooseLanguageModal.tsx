/*
 * Asks for a language and reports it to whoever opened the modal. Picking a row changes local
 * state only; the button carries out the choice, calls back and closes.
 */
import { useState } from "react";
import { ModalName, type ShownModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { useTranslator } from "@/locales/translator";
import { UI_LANGUAGE_LIST } from "@/locales/uiLanguageList";
import { LanguageRadios } from "./LanguageRadios";
import { LanguageSheet } from "./LanguageSheet";
import { chooseLanguage } from "./languageChoice";

/**
 * Adds this modal's properties to the shared interface, which ties them to its name for type
 * checking.
 */
declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.CHOOSE_LANGUAGE_MODAL]: { language: string; onLanguageSelected?(language: string): void };
  }
}

/**
 * Rows without a `code` are shown without a flag.
 */
const ROWS = UI_LANGUAGE_LIST.map(({ language, title }) => ({ language, title }));

const close = () => modalManager.close(ModalName.CHOOSE_LANGUAGE_MODAL);

export function ChooseLanguageModal({ language, onLanguageSelected }: ShownModal<ModalName.CHOOSE_LANGUAGE_MODAL>) {
  const { t } = useTranslator();
  const [chosen, setChosen] = useState(language);

  // The order matters: the callback runs only after the choice has gone through, and if that
  // rejects, the sheet stays open.
  async function confirm() {
    await chooseLanguage(chosen);
    onLanguageSelected?.(chosen);
    close();
  }

  return (
    <LanguageSheet buttonTitle={t("btn_choose_language_confirm")} onSubmit={confirm} onClose={close}>
      <LanguageRadios label={t("title_choose_language")} rows={ROWS} chosen={chosen} onChoose={setChosen} />
    </LanguageSheet>
  );
}
