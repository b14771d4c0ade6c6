import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { DatePickerMode } from "@/pickers/DatePickerMode";

/** Opens the calendar as a modal, because a screen would close the form. Days are "YYYY-MM-DD". */
export function chooseBirthday(selected: string | undefined, onChosen: (day: string) => void): void {
  modalManager.open(ModalName.MY_CALENDAR_PICKER, {
    mode: DatePickerMode.calendar,
    selected,
    maximumDate: new Date(),
    onTimePickerChange: (day) => onChosen(day),
  });
}
