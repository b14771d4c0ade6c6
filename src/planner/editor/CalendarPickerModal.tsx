/*
 * Shows the calendar picker in a modal and supplies the planner's items for its days. The ids come
 * from the day index, the rows are looked up by id, and each becomes a coloured mark. The picker
 * gets this as a hook, so it can observe the data of a day itself.
 */
import { isTaskType } from "@/database/records/plannerTitles";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { useTranslator } from "@/locales/translator";
import { CalendarPickerScreen } from "@/pickers/CalendarPickerScreen";
import type { DayItem, PickerSettings } from "@/pickers/PickerSettings";
import { itemIdsOf, NO_ENTRY } from "@/planner/dayIndex/plannerDayIndex";
import { useDayIndexEntries } from "@/planner/dayIndex/useDayIndexEntries";
import { useTasksByIds } from "@/planner/items/useTasksByIds";
import { useEventPriority } from "@/planner/priorities/useEventPriority";

/**
 * Merges the modal's properties into the shared interface, which ties this name to
 * `PickerSettings`.
 */
declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.CALENDAR_PICKER_MODAL]: PickerSettings;
  }
}

/** The items that the picker marks on a day. To-dos have the colour of their priority. */
function useDayItems(day: string): DayItem[] {
  const { t } = useTranslator();
  const { color } = useTheme();
  const { getEventPriority } = useEventPriority();
  const entries = useDayIndexEntries(day);
  const items = useTasksByIds(entries);
  // Until the index is read, or when the day has no entry, `NO_ENTRY` gives an empty list.
  return itemIdsOf(entries?.get(day) ?? NO_ENTRY).map((id) => {
    const item = items.get(id);
    // An item whose row is not there yet is still marked, in the same neutral colour as items that
    // are not to-dos.
    const priority = item && isTaskType(item.event_type) ? getEventPriority(item.priority, t) : undefined;
    return { id, color: priority?.color ?? color.interface[60] };
  });
}

export function CalendarPickerModal(settings: PickerSettings) {
  return (
    <MyModalFrame
      style={{ width: 400, height: 650 }}
      onClose={() => modalManager.close(ModalName.CALENDAR_PICKER_MODAL)}
    >
      <CalendarPickerScreen {...settings} useDayItems={useDayItems} />
    </MyModalFrame>
  );
}
