import { now, toDate } from "@/formats/dates/dateValue";
import { showErrorToast } from "@/kit/feedback/toasts";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { translator } from "@/locales/translator";

export function chooseSendTime(selected: Date | null | undefined, onChoose: (time: Date) => void): void {
  modalManager.open(ModalName.MY_CALENDAR_PICKER, {
    selected,
    minimumDate: now(),
    minuteInterval: 5,
    onTimePickerChange: (value: string) => onChoose(toDate(value)),
  });
}

/** The service would send such a message at once. */
export function refusePastTime(scheduleAt: Date | undefined): boolean {
  const isPast = scheduleAt !== undefined && scheduleAt.getTime() < Date.now();
  if (isPast) showErrorToast(translator.t("invalid_schedule_message"));
  return isPast;
}
