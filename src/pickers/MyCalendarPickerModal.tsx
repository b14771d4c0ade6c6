/*
 * Shows the picker in a dialog and routes each way of closing it through one function. The cross
 * in the header, a dismissal of the dialog and the picker's own request to close all end in
 * `close`.
 */
import { Dialog } from "@/kit/dialogs/Dialog";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { useTranslator } from "@/locales/translator";
import { MyCalendarPicker } from "./MyCalendarPicker";
import type { PickerSettings } from "./PickerSettings";

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.MY_CALENDAR_PICKER]: PickerSettings;
  }
}

export function MyCalendarPickerModal(settings: PickerSettings) {
  const { t } = useTranslator();

  // The modal goes first, so the caller's callback may open another one.
  function close(isCancelled: boolean) {
    modalManager.close(ModalName.MY_CALENDAR_PICKER);
    settings.closeModalInProps?.(isCancelled);
  }
  const cancel = () => close(true);

  // `closeModalInProps` must follow the spread; otherwise the caller's callback would replace
  // `close` and the dialog would stay open.
  return (
    <Dialog onClose={cancel} style={{ width: 375 }}>
      <MyCalendarPicker
        {...settings}
        closeModalInProps={close}
        headerComponent={<MyModalHeader title={t("title_calendar_picker_choose_time")} onRightPress={cancel} />}
      />
    </Dialog>
  );
}
