/*
 * Lists the choosable genders in a small dialog and hands the pressed one to the onChoose callback
 * of whoever opened it. It stores nothing itself, and closing it by the header button or the frame
 * reports no choice.
 */
import { CHOOSABLE_GENDERS, type Gender, getGenderLabel } from "@/database/records/Gender";
import { Dialog } from "@/kit/dialogs/Dialog";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { useArrowKeys } from "@/kit/layout/useArrowKeys";
import { PlainView } from "@/kit/layout/views";
import { ModalName, type ShownModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { MySettingCell } from "@/people/settings/MySettingCell";

/**
 * Adds this modal's properties to the shared interface, so that the type of its name is tied to a
 * required onChoose callback.
 */
declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.CHOOSE_GENDER_MODAL]: { onChoose(gender: Gender): void };
  }
}

const close = () => modalManager.close(ModalName.CHOOSE_GENDER_MODAL);

export function ChooseGenderModal({ onChoose }: ShownModal<ModalName.CHOOSE_GENDER_MODAL>) {
  const { t } = useTranslator();
  const walk = useArrowKeys();

  // The callback runs first and the dialog closes after it, so the opener has the choice before
  // the dialog goes away.
  function choose(gender: Gender) {
    onChoose(gender);
    close();
  }

  return (
    <Dialog backdrop="darker" style={{ width: 300 }} onClose={close} onKeyDown={walk}>
      <MyModalHeader title={t("title_user_choose_gender")} onRightPress={close} />
      <PlainView style={{ padding: Spacing.xxs }}>
        {CHOOSABLE_GENDERS.map((gender) => (
          <MySettingCell
            key={gender}
            title={getGenderLabel(gender)}
            isShowNext={false}
            onPress={() => choose(gender)}
          />
        ))}
      </PlainView>
    </Dialog>
  );
}
