import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { CalendarPickerScreen } from "@/pickers/CalendarPickerScreen";
import type { PickerSettings } from "@/pickers/PickerSettings";
import { fillPlannerPort } from "@/planner/fillPlannerPort";

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.CALENDAR_PICKER_MODAL]: PickerSettings;
  }
}

fillPlannerPort();

export function CalendarPickerModal(settings: PickerSettings) {
  return (
    <MyModalFrame
      style={{ width: 400, height: 650 }}
      onClose={() => modalManager.close(ModalName.CALENDAR_PICKER_MODAL)}
    >
      <CalendarPickerScreen {...settings} />
    </MyModalFrame>
  );
}
