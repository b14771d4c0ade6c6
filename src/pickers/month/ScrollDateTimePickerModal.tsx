/*
 * A dialog in which the user chooses a month with the wheels and receives the date through a
 * callback on apply. The wheels write each change to a ref and nothing else, so closing the dialog
 * in another way drops the choice.
 */
import { useRef } from "react";
import { type DateInput, type OptionalDate, toDate } from "@/formats/dates/dateValue";
import { MyBottomBarButton } from "@/kit/buttons/MyBottomBarButton";
import { Dialog } from "@/kit/dialogs/Dialog";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { useTranslator } from "@/locales/translator";
import { ScrollDateTimePicker } from "./ScrollDateTimePicker";

interface MonthQuestion {
  initialValue: DateInput;
  minimumDate?: OptionalDate;
  maximumDate?: OptionalDate;
  onSelectDateTime(date: Date): void;
}

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.SCROLL_DATE_TIME_PICKER_MODAL]: MonthQuestion;
  }
}

const close = () => modalManager.close(ModalName.SCROLL_DATE_TIME_PICKER_MODAL);

export function ScrollDateTimePickerModal({ onSelectDateTime, ...wheels }: MonthQuestion) {
  const { t } = useTranslator();
  // Starts as the initial value, so applying without moving a wheel still reports a date. A ref is
  // enough, because nothing on the screen depends on it.
  const value = useRef(toDate(wheels.initialValue));

  function apply() {
    // Closed first, so that the callback may open this modal again without having it closed at
    // once.
    close();
    onSelectDateTime(value.current);
  }

  return (
    <Dialog onClose={close} style={{ width: 600, borderRadius: 16 }}>
      <MyModalHeader title={t("title_cagendar_date_time_select_month")} onRightPress={close} />
      <ScrollDateTimePicker
        {...wheels}
        onChange={(date) => {
          value.current = date;
        }}
      />
      <MyBottomBarButton title={t("btn_cagendar_date_time_apply")} onPress={apply} />
    </Dialog>
  );
}
