import { useEffect, useEffectEvent, useLayoutEffect, useState } from "react";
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
import { useToday } from "@/planner/month/useToday";
import { fetchEventListByDate } from "@/planner/sync/fetchEventListByDate";
import { setDateSelected, useCagendarStore } from "@/planner/useCagendarStore";
import { underOverlay } from "@/services/requests/underOverlay";
import { timeouts } from "@/services/timeouts";
import { MonthHint } from "./MonthHint";
import { RangeLoader } from "./RangeLoader";
import { registrations } from "./registrations";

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

const getSelectedDay = () => toMarkingFormat(useCagendarStore.getState().dateSelected);

/** Fetches when the tab opens, at midnight (items become overdue), and when pushes may have been missed. */
function useRangeLoader(): RangeLoader {
  const [loader] = useState(() => new RangeLoader(fetchEventListByDate));
  const isLoggedIn = useIsLoggedIn();
  const today = useToday();
  const reload = useEffectEvent(() => void loader.loadDateRange(getSelectedDay()));

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new day is a reason to fetch
  useEffect(() => {
    if (!isLoggedIn) return;
    const timer = setTimeout(() => reload(), LOAD_DEBOUNCE);
    return () => clearTimeout(timer);
  }, [isLoggedIn, today]);

  useEffect(() => registrations.subscribe(() => reload()), []);

  const reloadUnderOverlay = () => void underOverlay("reloadRange", () => loader.loadDateRange(getSelectedDay()));
  useEventListener(AppEvent.UPDATE_HOLIDAY_SETTING, reloadUnderOverlay);
  useEventListener(AppEvent.UPDATE_SYNC_GOOGLE_CALENDAR, reloadUnderOverlay);
  return loader;
}

/** The left column of the planner: the month of the selected day, which is today when the tab opens. */
export function CagendarMonthView() {
  const loader = useRangeLoader();
  const selectedDay = toMarkingFormat(useCagendarStore((state) => state.dateSelected));
  const [isPlaceholderShown, setPlaceholderShown] = useState(true);

  useLayoutEffect(() => {
    setDateSelected(toMarkingFormat(Date.now()));
    const timer = setTimeout(() => setPlaceholderShown(false), timeouts.plannerPlaceholder);
    return () => clearTimeout(timer);
  }, []);

  /** Changes the date before the fetch is done, so that the next press continues from here. */
  function selectDate(date: DateInput): Promise<void> {
    const day = toMarkingFormat(date);
    setDateSelected(day);
    return loader.cover(day);
  }

  useEventListener(
    AppEvent.UPDATE_DATE_CAGENDAR_HEADER,
    ({ date }) => void underOverlay("selectDate", () => selectDate(date)),
  );

  const pickMonth = () =>
    modalManager.open(ModalName.SCROLL_DATE_TIME_PICKER_MODAL, {
      initialValue: selectedDay,
      minimumDate: "2000-01-01",
      maximumDate: "2050-12-31",
      onSelectDateTime: (date) => void selectDate(date),
    });

  if (isPlaceholderShown) return <LoadingView />;
  return (
    <FillView style={{ position: "relative" }}>
      <CalendarHeader
        current={selectedDay}
        onPreviousMonth={() => void selectDate(addMonthsClamped(getSelectedDay(), -1))}
        onNextMonth={() => void selectDate(addMonthsClamped(getSelectedDay(), 1))}
        onOpenDateTimeModal={pickMonth}
        onGotoToday={() => void selectDate(Date.now())}
        onSearch={showFeatureDevelopingAlert}
        onSettingHoliday={() => modalManager.open(ModalName.CAGENDAR_SETTING_MODAL)}
      />
      <Calendar current={selectedDay} />
      <MonthHint />
    </FillView>
  );
}
