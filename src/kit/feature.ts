import { MyAlertDialog } from "./dialogs/MyAlertDialog";
import { ModalName } from "./modals/ModalName";
import { RouteName } from "./navigation/RouteName";
import { onDemand } from "./onDemand";
import type { ViewContribution } from "./ViewContribution";

export const kit: ViewContribution = {
  screens: {
    [RouteName.WEBVIEW]: onDemand(() => import("./web/WebviewScreen"), "WebviewScreen"),
    [RouteName.CALENDAR_PICKER_SCREEN]: onDemand(
      () => import("./pickers/CalendarPickerScreen"),
      "CalendarPickerScreen",
    ),
  },
  modals: {
    // Not on demand: it must be there before the navigation that follows it, and when loading fails.
    [ModalName.ALERT]: MyAlertDialog,
    [ModalName.MY_CALENDAR_PICKER]: onDemand(() => import("./pickers/MyCalendarPickerModal"), "MyCalendarPickerModal"),
    [ModalName.SCROLL_DATE_TIME_PICKER_MODAL]: onDemand(
      () => import("./pickers/month/ScrollDateTimePickerModal"),
      "ScrollDateTimePickerModal",
    ),
  },
};
