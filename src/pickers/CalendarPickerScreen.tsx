/*
 * Puts the calendar picker on a page with a header, and makes leaving it fit the place where it is
 * shown. With a `route`, the settings are its parameters and leaving means going back; otherwise
 * the properties are the settings and leaving closes the modal.
 */
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { ScreenContainer } from "@/kit/layout/views";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { goBack } from "@/kit/navigation/navigation";
import type { RouteName, ShownScreen } from "@/kit/navigation/RouteName";
import { useTranslator } from "@/locales/translator";
import { MyCalendarPicker } from "./MyCalendarPicker";
import type { PickerSettings } from "./PickerSettings";

declare module "@/kit/navigation/RouteName" {
  interface RouteParameters {
    [RouteName.CALENDAR_PICKER_SCREEN]: PickerSettings;
  }
}

/** The picker as a full page: as a route, or as the content of the planner's `CALENDAR_PICKER_MODAL`. */
export function CalendarPickerScreen(given: ShownScreen<RouteName.CALENDAR_PICKER_SCREEN> | PickerSettings) {
  const { t } = useTranslator();
  // This check tells the two kinds of properties apart, so `PickerSettings` must not get a
  // property named `route`.
  const isRoute = "route" in given;
  const settings = isRoute ? (given.route.params ?? {}) : given;
  const leave = () => (isRoute ? goBack() : modalManager.close(ModalName.CALENDAR_PICKER_MODAL));

  // Tells the caller first and then leaves. It is passed after the spread settings, so that it
  // replaces the caller's own `closeModalInProps`, which would not leave the page.
  function close(isCancelled: boolean) {
    settings.closeModalInProps?.(isCancelled);
    leave();
  }

  return (
    <ScreenContainer>
      <MyModalHeader title={t("title_calendar_picker_choose_time")} onRightPress={leave} />
      <MyCalendarPicker {...settings} closeModalInProps={close} />
    </ScreenContainer>
  );
}
