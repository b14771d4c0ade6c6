import { useEffect, useLayoutEffect, useState } from "react";
import type { DateInput } from "@/formats/dates/dateValue";
import { AppEvent } from "@/foundation/events/AppEvent";
import { useEventListener } from "@/foundation/events/useEventListener";
import { useIsLoggedIn } from "@/foundation/state/useLoginState";
import { showFeatureDevelopingAlert } from "@/kit/dialogs/showAlert";
import { FillView } from "@/kit/layout/views";
import { LoadingView } from "@/kit/lists/LoadingView";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { addMonthsClamped } from "@/planner/items/plannerDates";
import { Calendar } from "@/planner/month/Calendar";
import { CalendarHeader } from "@/planner/month/CalendarHeader";
import { toMarkingFormat } from "@/planner/month/calendarDates";
import { getSelectedDay, selectDay } from "@/planner/month/selectDay";
import { useToday } from "@/planner/month/useToday";
import { setDateSelected, useCagendarStore } from "@/planner/useCagendarStore";
import { underOverlay } from "@/services/requests/underOverlay";
import { timeouts } from "@/services/timeouts";
import { MonthHint } from "./MonthHint";
import { plannerRanges } from "./RangeLoader";

declare module "@/foundation/events/AppEvent" {
  interface AppEventPayloads {
    /** Shows this day in the calendar. */
    [AppEvent.UPDATE_DATE_CAGENDAR_HEADER]: { date: DateInput };
    /** The service has imported the events of a linked calendar. */
    [AppEvent.UPDATE_SYNC_GOOGLE_CALENDAR]: undefined;
  }
}

/** In milliseconds, so that briefly opening the tab causes no fetch. */
const LOAD_DEBOUNCE = 500;

/**
 * Fetches when the tab opens, at midnight (items become overdue), and when days are drawn that were not fetched yet.
 */
function useRanges(selectedDay: string): void {
  const isLoggedIn = useIsLoggedIn();
  const today = useToday();

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new day is a reason to fetch
  useEffect(() => {
    if (!isLoggedIn) return;
    const timer = setTimeout(() => void plannerRanges.open(getSelectedDay()), LOAD_DEBOUNCE);
    return () => clearTimeout(timer);
  }, [isLoggedIn, today]);

  useEffect(() => void plannerRanges.cover(selectedDay), [selectedDay]);

  const open = () => plannerRanges.open(getSelectedDay());
  const openUnderOverlay = () => void underOverlay("openRange", open);
  useEventListener(AppEvent.UPDATE_HOLIDAY_SETTING, ({ isAwaited }) => (isAwaited ? openUnderOverlay() : open()));
  useEventListener(AppEvent.UPDATE_SYNC_GOOGLE_CALENDAR, openUnderOverlay);
}

/** The left column of the planner: the month of the selected day, which is today when the tab opens. */
export function CagendarMonthView() {
  const selectedDay = toMarkingFormat(useCagendarStore((state) => state.dateSelected));
  useRanges(selectedDay);
  const [isPlaceholderShown, setPlaceholderShown] = useState(true);

  useLayoutEffect(() => {
    setDateSelected(toMarkingFormat(Date.now()));
    const timer = setTimeout(() => setPlaceholderShown(false), timeouts.plannerPlaceholder);
    return () => clearTimeout(timer);
  }, []);

  useEventListener(AppEvent.UPDATE_DATE_CAGENDAR_HEADER, ({ date }) => {
    const day = toMarkingFormat(date);
    setDateSelected(day);
    void underOverlay("coverDay", () => plannerRanges.cover(day));
  });

  // Reads the date from the store, so that quick presses all count.
  const turn = (months: number) => setDateSelected(toMarkingFormat(addMonthsClamped(getSelectedDay(), months)));

  const pickMonth = () =>
    modalManager.open(ModalName.SCROLL_DATE_TIME_PICKER_MODAL, {
      initialValue: selectedDay,
      minimumDate: "2000-01-01",
      maximumDate: "2050-12-31",
      onSelectDateTime: (date) => setDateSelected(toMarkingFormat(date)),
    });

  if (isPlaceholderShown) return <LoadingView />;
  return (
    <FillView style={{ position: "relative" }}>
      <CalendarHeader
        current={selectedDay}
        onPreviousMonth={() => turn(-1)}
        onNextMonth={() => turn(1)}
        onOpenDateTimeModal={pickMonth}
        onGotoToday={() => selectDay(toMarkingFormat(Date.now()))}
        onSearch={showFeatureDevelopingAlert}
        onSettingHoliday={() => modalManager.open(ModalName.CAGENDAR_SETTING_MODAL)}
      />
      <Calendar current={selectedDay} />
      <MonthHint />
    </FillView>
  );
}
