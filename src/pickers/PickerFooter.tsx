/*
 * Draws the cancel and select buttons and decides what a press leads to. The picker's shared state
 * determines whether selecting is possible, and a choice that still lacks its slot brings up an
 * alert instead of reaching `onSelect`.
 */
import { MyTwoButtonBar, TwoButtonLayout } from "@/kit/buttons/MyTwoButtonBar";
import { showAlert } from "@/kit/dialogs/showAlert";
import { translator } from "@/locales/translator";
import { useDatePickerContext } from "./DatePickerContext";
import { DatePickerMode } from "./DatePickerMode";
import { canSelect, lacksSlot } from "./pickerResult";

/**
 * Runs on a press and not while rendering, so it reads the shared `translator` instead of calling
 * the hook.
 */
function askForSlot(mode: DatePickerMode, businessId: string | undefined): void {
  const { t } = translator;
  const isRental = mode === DatePickerMode.rentByHour;
  showAlert({
    businessId,
    title: t("title_business_hotel_warning_insufficient_rent_hours"),
    message: t(isRental ? "invalid_business_hotel_choose_rent_hour" : "invalid_business_choose_booking_time"),
    buttons: [{ text: t("btn_business_hotel_warning_insufficient_rent_hours_ok") }],
  });
}

export function PickerFooter({ onSelect }: { onSelect(): void }) {
  const { settings, utils, state } = useDatePickerContext();

  // Cancelling is checked first and needs no complete choice. The slot check applies to single
  // choices only.
  function press(isCancel: boolean) {
    if (isCancel) settings.closeModalInProps?.(true);
    else if (!state.isMultiple && lacksSlot(state)) askForSlot(state.mode, settings.businessId);
    else onSelect();
  }

  return (
    <MyTwoButtonBar
      type={TwoButtonLayout.LEFT}
      btnLeft={utils.configs.buttonCancel}
      btnRight={settings.buttonSelect || utils.configs.buttonSelect}
      disabledRightButton={!canSelect(state)}
      onPress={press}
    />
  );
}
