/*
 * Edits the start times, the alarm switch and the reminder of one item, as a draft in local state.
 * The draft is filled from the item's `time_data` when the modal is mounted, and the switch, the
 * reminder picker and the hour rows then change it. Nothing is stored until one of the two buttons
 * calls `send`, which builds a request from the draft and passes it to `updateEventTime` through
 * `useSubmission`. That hook also supplies the failure text and the blocked state, and is given
 * `close`.
 */
import { useState } from "react";
import { type PlannerItem, ReminderType } from "@/database/records/PlannerItem";
import { getPlannerItemTitle } from "@/database/records/plannerTitles";
import { DebouncedPressable } from "@/kit/buttons/DebouncedPressable";
import { MyButton } from "@/kit/buttons/MyButton";
import { MyOutlineButton } from "@/kit/buttons/MyOutlineButton";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { SavingNotice } from "@/kit/forms/SavingNotice";
import { ChevronDownIcon } from "@/kit/icons/ChevronDownIcon";
import { MySwitch } from "@/kit/inputs/MySwitch";
import { MySeparator } from "@/kit/layout/MySeparator";
import { PlainScrollView, PlainView } from "@/kit/layout/views";
import { ModalName, type ShownModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { styled } from "@/kit/theme/styled";
import { INPUT_MIN_HEIGHT, Radius, ROW_HEIGHT, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { seriesIdOf } from "@/planner/items/itemRules";
import { reminderTypeLabel } from "@/planner/items/reminderTypeLabel";
import { updateEventTime } from "@/planner/sync/itemOperations";
import { useSubmission } from "@/services/input/useSubmission";
import { CagendarTaskEventTime } from "./CagendarTaskEventTime";
import { HourRows } from "./HourRows";

/**
 * Declaration merging adds this modal's properties to the shared interface, which ties the modal's
 * name to the `task` that it takes.
 */
declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.TASK_EVENT_SETTING_TIME_MODAL]: { task: PlannerItem };
  }
}

/**
 * The picker works with positions in this list, so its labels, its initial index and the index it
 * reports must all follow this one order.
 */
const REMINDERS = Object.values(ReminderType);

/**
 * Narrows a plain string to the enum. A missing or unknown value, or an index outside the list,
 * becomes `TIME_OF_EVENT`.
 */
const toReminder = (value: string | undefined) =>
  REMINDERS.find((reminder) => reminder === value) ?? ReminderType.TIME_OF_EVENT;

const ReminderBox = styled.div(({ theme }) => ({
  margin: Spacing.md,
  marginTop: 0,
  border: `1px solid ${theme.color.interface[30]}`,
  borderRadius: Radius.md,
}));

const ReminderLine = styled(DebouncedPressable, {
  justifyContent: "space-between",
  width: "100%",
  minHeight: INPUT_MIN_HEIGHT,
  paddingInline: Spacing.sm,
  borderRadius: "inherit",
});

const close = () => modalManager.close(ModalName.TASK_EVENT_SETTING_TIME_MODAL);

function ReminderChoice({ reminder, onChange }: { reminder: ReminderType; onChange(reminder: ReminderType): void }) {
  const { t } = useTranslator();
  // The picker is mounted only while this is true, so each opening starts it at the reminder
  // chosen last.
  const [isOpen, setOpen] = useState(false);
  return (
    <ReminderBox>
      <ReminderLine aria-expanded={isOpen} onPress={() => setOpen(!isOpen)}>
        {reminderTypeLabel(reminder, t)}
        <ChevronDownIcon size={18} style={{ rotate: isOpen ? "180deg" : undefined }} />
      </ReminderLine>
      {isOpen && (
        <CagendarTaskEventTime
          label={t("label_planner_reminder")}
          data={REMINDERS.map((each) => ({ label: reminderTypeLabel(each, t) }))}
          initialIndex={REMINDERS.indexOf(reminder)}
          onValueChange={(index) => onChange(toReminder(REMINDERS[index]))}
        />
      )}
    </ReminderBox>
  );
}

/** Sets an item's start times and reminder, or postpones it. The change applies to the whole series. */
export function TaskEventSettingTimeModal({ task }: ShownModal<ModalName.TASK_EVENT_SETTING_TIME_MODAL>) {
  const { t } = useTranslator();
  const stored = task.time_data;
  // Entries without a start time are dropped, as `flatMap` flattens the empty array away. Times
  // that have no hour row, such as "09:30", stay in the state and are sent back on saving.
  const [times, setTimes] = useState<readonly string[]>(stored.times?.flatMap((time) => time.start_time ?? []) ?? []);
  // Only an explicit `false` turns the switch off; a missing value counts as on.
  const [isAlarm, setAlarm] = useState(stored.is_alarm !== false);
  // Held here and not in `ReminderChoice`, which is unmounted while the alarm is off. The choice
  // thus survives switching off and on, and is sent in both cases.
  const [reminder, setReminder] = useState(toReminder(stored.reminder_alarm_type));
  const { failure, isBlocked, submit } = useSubmission({ title: t("label_planner_reminder"), close });

  // Both buttons send the same fields and differ only in `is_delay`, so postponing also carries
  // the changes made in the draft. With no hour chosen, `times` is sent as an empty list.
  function send(is_delay: boolean): Promise<void> {
    const request = {
      event_id: seriesIdOf(task),
      times: times.map((start_time) => ({ start_time })),
      is_alarm: isAlarm,
      is_delay,
      reminder_alarm_type: reminder,
    };
    return submit((onFailure) => updateEventTime(request, onFailure));
  }

  return (
    <MyModalFrame
      needTransparent
      label={getPlannerItemTitle(task, t)}
      style={{ width: 375, maxHeight: "min(640px, 100%)" }}
      onClose={close}
    >
      <PlainView style={{ flex: "none", gap: Spacing.xs, paddingBlock: Spacing.md }}>
        <MyButton
          hasMargin
          title={t("btn_cagendar_time_setting_save")}
          errorMessage={failure}
          onPress={() => send(false)}
        />
        <MyOutlineButton title={t("title_cagendar_time_setting_delay")} onPress={() => send(true)} />
      </PlainView>
      <MySeparator />
      <MySwitch
        label={t("title_cagendar_time_setting_send_noti")}
        isOn={isAlarm}
        style={{ flex: "none", height: ROW_HEIGHT }}
        onToggle={setAlarm}
      />
      <PlainScrollView>
        {isAlarm && <ReminderChoice reminder={reminder} onChange={setReminder} />}
        <MySeparator />
        <HourRows times={times} onChange={setTimes} />
      </PlainScrollView>
      <SavingNotice isBlocked={isBlocked} />
    </MyModalFrame>
  );
}
