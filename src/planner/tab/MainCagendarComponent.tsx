import { type ReactNode, useEffect, useLayoutEffect, useRef, useState } from "react";
import type { PlannerEntryType } from "@/database/records/PlannerItem";
import { assertNever } from "@/foundation/assertNever";
import { AppEvent } from "@/foundation/events/AppEvent";
import { useEventListener } from "@/foundation/events/useEventListener";
import {
  type CagendarOption,
  CagendarOptionType,
  selectCagendarOption,
  selectCalendarWidth,
  selectWindowWidth,
  setCalendarWidth,
} from "@/foundation/state/desktopSlice";
import { useAppDispatch, useAppSelector } from "@/foundation/state/storeHooks";
import { useKeptFocus } from "@/kit/layout/useKeptFocus";
import { FillView, PlainView, RowView } from "@/kit/layout/views";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { DateInfoPanel } from "@/planner/day/DateInfoPanel";
import { CreateCagendarScreen } from "@/planner/editor/CreateCagendarScreen";
import { ModeScreen } from "@/planner/editor/PlannerForm";
import { getSelectedDay } from "@/planner/month/selectDay";
import { useToday } from "@/planner/month/useToday";
import { setDateSelected } from "@/planner/useCagendarStore";
import { CagendarMonthView } from "./CagendarMonthView";
import { SplitBar } from "./SplitBar";

declare module "@/foundation/state/desktopSlice" {
  interface CagendarOption {
    /** The type of a new item; `fromDate` is its first day. */
    eventType?: PlannerEntryType;
    fromDate?: string;
    eventId?: string;
    /** The day from which the pane was opened. */
    dateSelected?: string;
  }
}

const CALENDAR_SHARE = 0.52;
const LEAST_CALENDAR_WIDTH = 610;
const LEAST_PANE_WIDTH = 300;

/** The editor is mounted anew for each item, and each time a new item is requested. */
function drawEditor({ cagendarType, eventType, fromDate, eventId }: CagendarOption) {
  const key = [cagendarType, eventId, eventType, fromDate].join();
  switch (cagendarType) {
    case CagendarOptionType.CREATE:
      return <CreateCagendarScreen key={key} eventType={eventType} fromDate={fromDate} />;
    case CagendarOptionType.DETAIL:
      return <CreateCagendarScreen key={key} eventId={eventId} modeScreen={ModeScreen.MODE_VIEW} />;
    case CagendarOptionType.EDIT:
      return <CreateCagendarScreen key={key} eventId={eventId} />;
    case CagendarOptionType.DEFAULT:
      return null;
    default:
      return assertNever(cagendarType);
  }
}

/** The day that was chosen last. It does not change with the month. At midnight, today's page and its mark move on. */
function useShownDay(): string {
  const today = useToday();
  const lastToday = useRef(today);
  const [day, setDay] = useState(today);
  useEventListener(AppEvent.DATE_SELECTED, ({ date }) => setDay(date));

  useEffect(() => {
    const yesterday = lastToday.current;
    lastToday.current = today;
    if (yesterday === today) return;
    setDay((shown) => (shown === yesterday ? today : shown));
    if (getSelectedDay() === yesterday) setDateSelected(today);
  }, [today]);
  return day;
}

function Pane() {
  const option = useAppSelector(selectCagendarOption);
  const day = useShownDay();
  const pane = useRef<HTMLDivElement>(null);
  useKeptFocus(pane);
  return (
    <FillView ref={pane} tabIndex={-1} style={{ minWidth: LEAST_PANE_WIDTH }}>
      <DateInfoPanel date={day} isHidden={option.cagendarType !== CagendarOptionType.DEFAULT} />
      {drawEditor(option)}
    </FillView>
  );
}

/** A separate component, so that changing the width does not redraw the content. */
function CalendarColumn({ children }: { children: ReactNode }) {
  const dispatch = useAppDispatch();
  const windowWidth = useAppSelector(selectWindowWidth) ?? 0;
  const width = Math.max(LEAST_CALENDAR_WIDTH, useAppSelector(selectCalendarWidth));

  useLayoutEffect(() => {
    if (windowWidth) dispatch(setCalendarWidth(CALENDAR_SHARE * windowWidth));
  }, [dispatch, windowWidth]);

  return (
    <>
      <PlainView style={{ width, minWidth: LEAST_CALENDAR_WIDTH }}>{children}</PlainView>
      <SplitBar
        width={width}
        least={LEAST_CALENDAR_WIDTH}
        most={windowWidth - LEAST_PANE_WIDTH}
        onResize={(next) => dispatch(setCalendarWidth(next))}
      />
    </>
  );
}

/** The planner tab: the month, and beside it a day's page or the editor. */
export function MainCagendarComponent() {
  const { color } = useTheme();
  return (
    <RowView style={{ flex: 1, backgroundColor: color.background.primary }}>
      <CalendarColumn>
        <CagendarMonthView />
      </CalendarColumn>
      <Pane />
    </RowView>
  );
}
