import { now, toDate } from "@/formats/dates/dateValue";
import { showErrorToast } from "@/kit/feedback/toasts";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { translator } from "@/locales/translator";
import { useChatStore } from "@/messaging";
import { changeDraft, getDraft } from "./drafts";

const STEP_MINUTES = 5;
const STEP_MILLISECONDS = STEP_MINUTES * 60_000;

/** The first selectable time. By default, the picker would offer the step that has just passed. */
const getNextStep = () => new Date((Math.floor(Date.now() / STEP_MILLISECONDS) + 1) * STEP_MILLISECONDS);

export function chooseSendTime(selected: Date | null | undefined, onChoose: (time: Date) => void): void {
  modalManager.open(ModalName.MY_CALENDAR_PICKER, {
    selected: selected ?? getNextStep(),
    minimumDate: now(),
    minuteInterval: STEP_MINUTES,
    onTimePickerChange: (value: string) => onChoose(toDate(value)),
  });
}

export const isPast = (time: Date): boolean => time.getTime() < Date.now();

/** The service would send a message with a past time at once, so the user is told to change it. */
export function refusePastTime(scheduleAt: Date | null | undefined): boolean {
  const isRefused = Boolean(scheduleAt && isPast(scheduleAt));
  if (isRefused) showErrorToast(translator.t("invalid_schedule_message"));
  return isRefused;
}

/** A time that was not used yet stays. One for which something waits in the field does so until it has passed. */
function endUsedTime(groupId: string): void {
  const { scheduleAt, usedTime, text, files } = getDraft(groupId);
  if (!scheduleAt || scheduleAt !== usedTime) return;
  const isAwaited = (text.trim() !== "" || files.length > 0) && !isPast(scheduleAt);
  if (!isAwaited) changeDraft(groupId, { scheduleAt: undefined });
}

// Not when the field is unmounted, because a chat also leaves its window while another tab covers that. When it comes
// back, the time may have passed.
useChatStore.subscribe(({ selectedGroups }, former) => {
  for (const groupId of former.selectedGroups) if (!selectedGroups.includes(groupId)) endUsedTime(groupId);
  for (const groupId of selectedGroups) if (!former.selectedGroups.includes(groupId)) endUsedTime(groupId);
});
