/*
 * Lays out the picker's main column: the month grid on top, an optional working time banner, and
 * then the parts that belong to the mode. `Calendar` decides about the grid and the banner, while
 * `ModeFooter` maps the mode to its footer. The footer parts get most of what they need from the
 * shared picker context, so few props are passed here.
 */
import { formatLocalDate } from "@/formats/dates/formatDate";
import { assertNever } from "@/foundation/assertNever";
import { CalendarIcon } from "@/kit/icons/CalendarIcon";
import { MySeparator } from "@/kit/layout/MySeparator";
import { styled } from "@/kit/theme/styled";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { BookingTimeComponent } from "@/pickers/booking/BookingTimeComponent";
import { HolidayRepeatChooser } from "@/pickers/booking/HolidayRepeatChooser";
import { HotelBookingTimeRentByNight } from "@/pickers/booking/HotelBookingTimeRentByNight";
import { WorkingTimeFooter } from "@/pickers/booking/WorkingTimeFooter";
import { useDatePickerContext } from "@/pickers/DatePickerContext";
import { DatePickerMode } from "@/pickers/DatePickerMode";
import { TimePickerView } from "@/pickers/time/TimePickerView";
import { MonthGrid } from "./MonthGrid";
import { WorkingTimeBanner } from "./WorkingTimeBanner";

/**
 * The column is 343 pixels wide and centred, but shrinks with a narrower parent.
 */
const Column = styled.div({
  flex: 1,
  display: "flex",
  flexDirection: "column",
  width: 343,
  maxWidth: "100%",
  marginInline: "auto",
});

const TodayRow = styled.div({
  display: "flex",
  alignItems: "center",
  justifyContent: "center",
  gap: Spacing.xls,
  padding: Spacing.md,
  fontSize: FontSize.md,
});

function ModeFooter() {
  const { mode, isMultiple, selectedDateRange, customData } = useDatePickerContext().state;
  // Each mode has its own case, also those without a footer, so that `assertNever` is reached only
  // by a mode that was not considered here.
  switch (mode) {
    // Hourly rent takes its two ends from `customData`, not from the selected range as the other
    // rent modes do.
    case DatePickerMode.rentByHour:
      return (
        <>
          <BookingTimeComponent />
          <HotelBookingTimeRentByNight fromDate={customData?.startTime} toDate={customData?.endTime} />
        </>
      );
    case DatePickerMode.calendarBooking:
      return (
        <>
          <BookingTimeComponent />
          <MySeparator />
        </>
      );
    case DatePickerMode.holidayPayPicker:
      return (
        <>
          <MySeparator />
          <HolidayRepeatChooser />
        </>
      );
    case DatePickerMode.calendarTakeaway:
    case DatePickerMode.registerQueue:
      return (
        <>
          <MySeparator />
          <WorkingTimeFooter />
          <TimePickerView />
        </>
      );
    case DatePickerMode.datepicker:
      return <TimePickerView style={{ marginTop: Spacing.xl }} />;
    case DatePickerMode.rentOneNight:
    case DatePickerMode.rentManyDays:
      // The range may be undefined; spreading it then adds no props.
      return <HotelBookingTimeRentByNight {...selectedDateRange} />;
    case DatePickerMode.calendar:
      // With a single selection this is `false`, which React renders as nothing.
      return isMultiple && <HotelBookingTimeRentByNight {...selectedDateRange} />;
    case DatePickerMode.monthYear:
    case DatePickerMode.time:
    case DatePickerMode.time_minute:
    case DatePickerMode.number_only:
      return null;
    default:
      return assertNever(mode);
  }
}

/** The month view, and below it the additional parts of the picker's mode. */
export function Calendar() {
  const { t } = useTranslator();
  const { settings, state } = useDatePickerContext();
  // The queue mode shows the selected date as plain text in place of the grid, so there is no day
  // to press in it.
  return (
    <Column>
      {state.mode === DatePickerMode.registerQueue ? (
        <TodayRow>
          <CalendarIcon size={20} />
          {formatLocalDate(state.selectedDate)}
          <span style={{ fontSize: FontSize.xs }}>({t("title_time_today")})</span>
        </TodayRow>
      ) : (
        <MonthGrid />
      )}
      {settings.customData?.hasCheckWorkingTime && <WorkingTimeBanner groupId={settings.customData.groupId} />}
      <ModeFooter />
    </Column>
  );
}
