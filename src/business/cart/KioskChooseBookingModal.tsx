/*
 * Lets the customer pick a booking mode from a given list and reports it on confirmation. Pressing
 * a card changes only local state; the opener hears of the mode when the bottom button is pressed,
 * and of nothing when the sheet is closed otherwise.
 */
import { useState } from "react";
import { BusinessSheet } from "@/business/menu/BusinessSheet";
import { MyBottomBarButton } from "@/kit/buttons/MyBottomBarButton";
import { ModalName, type ShownModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { useTranslator } from "@/locales/translator";
import { type Choice, ChoiceCards } from "./ChoiceCards";
import { ChooseBookingMode } from "./orderCart";

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.KIOSK_CHOOSE_BOOKING_MODAL]: {
      businessId?: string;
      dataList: readonly Choice<ChooseBookingMode>[];
      onPress?(mode: ChooseBookingMode): void;
    };
  }
}

const close = () => modalManager.close(ModalName.KIOSK_CHOOSE_BOOKING_MODAL);

/** Asks whether a booking begins with the choice of a table. */
export function KioskChooseBookingModal({
  businessId,
  dataList,
  onPress,
}: ShownModal<ModalName.KIOSK_CHOOSE_BOOKING_MODAL>) {
  const { t } = useTranslator();
  // Because NONE is preset, the button works without a choice and then reports NONE. If dataList
  // lacks that mode, no card is checked at first.
  const [mode, setMode] = useState(ChooseBookingMode.NONE);
  const title = t("title_booking_type");

  function confirm() {
    onPress?.(mode);
    close();
  }

  return (
    <BusinessSheet businessId={businessId} title={title} onClose={close}>
      <ChoiceCards label={title} choices={dataList} chosen={mode} onChoose={setMode} />
      <MyBottomBarButton title={t("btn_popup_kiosk_order_type_continue")} onPress={confirm} />
    </BusinessSheet>
  );
}
