/*
 * Registers the picker screen and the two picker modals under their route and modal names. Each
 * module is imported through `onDemand`, which also gets the name of the component.
 */
import { ModalName } from "@/kit/modals/ModalName";
import { RouteName } from "@/kit/navigation/RouteName";
import { onDemand } from "@/kit/onDemand";
import type { Feature } from "@/services/Feature";

export const pickers: Feature = {
  screens: {
    [RouteName.CALENDAR_PICKER_SCREEN]: onDemand(() => import("./CalendarPickerScreen"), "CalendarPickerScreen"),
  },
  modals: {
    [ModalName.MY_CALENDAR_PICKER]: onDemand(() => import("./MyCalendarPickerModal"), "MyCalendarPickerModal"),
    [ModalName.SCROLL_DATE_TIME_PICKER_MODAL]: onDemand(
      () => import("./month/ScrollDateTimePickerModal"),
      "ScrollDateTimePickerModal",
    ),
  },
};
