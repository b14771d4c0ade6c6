/*
 * Opens the calendar picker at the time already chosen and writes a new one to the open edit, or
 * to the draft if none is open.
 */
import { toDate } from "@/formats/dates/dateValue";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { changeWriting, getDraft, getWriting } from "./drafts";

export function chooseSendTime(groupId: string): void {
  modalManager.open(ModalName.MY_CALENDAR_PICKER, {
    selected: getWriting(getDraft(groupId)).scheduleAt,
    minimumDate: new Date(),
    minuteInterval: 5,
    onTimePickerChange: (value: string) => changeWriting(groupId, { scheduleAt: toDate(value) }),
  });
}
