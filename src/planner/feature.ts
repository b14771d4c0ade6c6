/*
 * Describes the planner to the app as one `Feature` object: its set-up steps, modals, main tab,
 * socket events and clean-up. The modals and the tab's content are given as `import()` functions
 * wrapped in `onDemand`, so their code need not be loaded together with this object. The functions
 * here mostly pass control on to the planner's other modules.
 */
import { addToPlannerPort } from "@/chat";
import { logFailure } from "@/foundation/logFailure";
import { CalendarIcon } from "@/kit/icons/CalendarIcon";
import { ModalName } from "@/kit/modals/ModalName";
import { onDemand } from "@/kit/onDemand";
import type { Feature } from "@/services/Feature";
import { MainTab } from "@/services/MainTab";
import { openAddToPlannerSheet } from "./editor/openAddToPlannerSheet";
import { fetchPriorityList } from "./priorities/fetchPriorityList";
import { handleStickyMessage } from "./sticky/handleStickyMessage";
import { socketEvents } from "./sync/plannerEvents";
import { registrations } from "./tab/registrations";
import { resetCagendarStore } from "./useCagendarStore";

/** Wide enough for the month and the page of a day side by side. */
const WINDOW_WIDTH = 1200;

export const planner: Feature = {
  install() {
    // The chat exposes a port that is filled from here. The planner already imports from the chat,
    // so an import in the other direction would form a cycle.
    addToPlannerPort.fill(openAddToPlannerSheet);
    // The bridge gets no promise back from this listener, so a rejection is caught and logged
    // here; otherwise it would go unhandled.
    window.desktopBridge.onFromMain("data-from-sticky", (message) => {
      handleStickyMessage(message).catch((error) => logFailure("handleStickyMessage", error));
    });
  },
  // Not awaited: `start` returns at once, and the priorities arrive later.
  start: () => void fetchPriorityList(),
  modals: {
    [ModalName.CREATE_CAGENDAR_MODAL]: onDemand(() => import("./editor/CreateCagendarModal"), "CreateCagendarModal"),
    [ModalName.CALENDAR_PICKER_MODAL]: onDemand(() => import("./editor/CalendarPickerModal"), "CalendarPickerModal"),
    [ModalName.ADD_MEMBER_TO_CAGENDAR_MODAL]: onDemand(
      () => import("./editor/watchers/AddMemberToCagendarModal"),
      "AddMemberToCagendarModal",
    ),
    [ModalName.EVENT_TASK_DETAIL_MODAL]: onDemand(
      () => import("./editor/EventTaskDetailModal"),
      "EventTaskDetailModal",
    ),
    [ModalName.TASK_EVENT_SETTING_TIME_MODAL]: onDemand(
      () => import("./editor/times/TaskEventSettingTimeModal"),
      "TaskEventSettingTimeModal",
    ),
    [ModalName.TASK_STATUS_MODAL]: onDemand(() => import("./statuses/TaskStatusModal"), "TaskStatusModal"),
    [ModalName.UPDATE_TASK_LIST_STATUS_MODAL]: onDemand(
      () => import("./statuses/UpdateTaskListStatusModal"),
      "UpdateTaskListStatusModal",
    ),
    [ModalName.UPDATE_PRIORITY_MODAL]: onDemand(
      () => import("./priorities/UpdatePriorityModal"),
      "UpdatePriorityModal",
    ),
    [ModalName.CAGENDAR_SETTING_MODAL]: onDemand(
      () => import("./settings/CagendarSettingModal"),
      "CagendarSettingModal",
    ),
    [ModalName.HOLIDAYS_DETAIL_MODAL]: onDemand(() => import("./settings/HolidaysDetailModal"), "HolidaysDetailModal"),
  },
  mainTabs: [
    {
      tab: MainTab.CAGENDAR,
      labelKey: "menu_bottom_tab_cagendar",
      Icon: CalendarIcon,
      Content: onDemand(() => import("./tab/MainCagendarComponent"), "MainCagendarComponent"),
      // Opening the tab raises the window's minimum width and also resizes it to that width. A
      // minimum that could not be set is only logged, so the press itself still goes through.
      onPress() {
        window.desktopBridge.setMinWidth(WINDOW_WIDTH).catch((error) => logFailure("planner", error));
        window.desktopBridge.resizeWindow(WINDOW_WIDTH);
      },
    },
  ],
  socketEvents,
  // Called through an arrow function, so that `next` keeps `registrations` as its `this`.
  afterRegister: () => registrations.next(),
  clear: resetCagendarStore,
};
