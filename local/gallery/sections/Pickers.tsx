/*
 * Opens the calendar picker modal in each of its modes and embeds two pickers directly in the
 * page. Every picker reports to the same state, shown in one output, so the latest choice replaces
 * the one before. Loading the module also assigns fixed answers to two service methods, which
 * affects everything on the page that calls them, not just these pickers. The settings table is
 * plain data; the callbacks are added when a button is pressed.
 */
import { Opener } from "@local/gallery/Opener";
import { Specimen } from "@local/gallery/Specimen";
import { useState } from "react";
import { addDays } from "@/formats/dates/arithmetic";
import { formatYmd } from "@/formats/dates/formatDate";
import { pad2 } from "@/formats/numbers";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { TextSmGrey, TextXxs } from "@/kit/text/variants";
import { lightTheme } from "@/kit/theme/themes";
import { CalendarPickerScreen } from "@/pickers/CalendarPickerScreen";
import { DatePickerMode } from "@/pickers/DatePickerMode";
import { MyCalendarPicker } from "@/pickers/MyCalendarPicker";
import { RangeDisplayType } from "@/pickers/month/dayRange";
import type { PickerSettings } from "@/pickers/PickerSettings";
import { BusinessOwnerService } from "@/services/api/BusinessOwnerService";
import { OrderService } from "@/services/api/OrderService";

/**
 * A day with a break from 14:00 to 17:00. The table times below run hourly from 08:00 to 21:00,
 * and slots 3, 8 and 13 cannot be booked: 11:00, 16:00 and 21:00.
 */
const WORKING_TIMES = [
  { start_time: "09:00", end_time: "14:00" },
  { start_time: "17:00", end_time: "22:00" },
];

// The gallery's sections have no back end, so this request gets a fixed answer.
OrderService.fetchBookingTableTimes = async () => ({
  booking_times: Array.from({ length: 14 }, (_, slot) => ({
    time: `${pad2(8 + slot)}:00`,
    can_book: slot % 5 !== 3,
  })),
  table_use_time: 90,
});
// Dates ending in 1, such as 2024-05-21, count as closed. The working times are returned for
// closed days too.
BusinessOwnerService.getTodayWorkingTime = async ({ date }) => ({
  is_close_date: date.endsWith("1"),
  working_times: WORKING_TIMES,
});

const { priority, interface: grey } = lightTheme.color;
const TASKS = [
  { id: "urgent", color: priority.s },
  { id: "calm", color: priority.d },
];
const EVENTS = ["lunch", "talk", "walk"].map((id) => ({ id, color: grey[60] }));
/**
 * Despite its name it calls no React hook; it depends only on the day's last digit. 2 gives the
 * two tasks, 8 the three events, 5 all five items and other digits none: 2024-05-15 has five,
 * 2024-05-14 has none.
 */
const useDayItems = (day: string) => [...(/[25]$/.test(day) ? TASKS : []), ...(/[58]$/.test(day) ? EVENTS : [])];

/**
 * Five days, or four nights. Several modes and the planner's page share this one `rangeSelected`
 * object, so a picker must not alter it in place.
 */
const stay = { isMultiple: true, rangeSelected: { fromDate: "2024-05-10", toDate: "2024-05-14" } };
const shop = { businessId: "shop", productId: "table", selected: "2024-05-15 12:30" };

/**
 * Keys become button titles. "Day and time" names no mode and so relies on the picker's default.
 * The maximum under "Day" is worked out when the module loads, two days ahead, and does not move
 * on if the page stays open past midnight.
 */
const MODES: Record<string, PickerSettings> = {
  "Day and time": { selected: "2024-05-15 14:03", minimumDate: "2024-05-10", minuteInterval: 5 },
  Day: {
    mode: DatePickerMode.calendar,
    maximumDate: formatYmd(addDays(Date.now(), 2)),
    customData: { hasCheckWorkingTime: true },
  },
  Range: { mode: DatePickerMode.calendar, isMultiple: true },
  Month: { mode: DatePickerMode.monthYear, selected: "2024-05-15", minimumDate: "2024-03-10" },
  Time: { mode: DatePickerMode.time, selected: "09:30", minuteInterval: 5 },
  Minutes: { mode: DatePickerMode.time_minute, selected: "00:00", minuteInterval: 15, zeroTitle: "At once" },
  Number: {
    mode: DatePickerMode.number_only,
    minutesArrayLength: 10,
    initNumberValue: 3,
    hasNumberOnlyFooter: true,
    // With the starting number 3 this gives "3 min".
    onCustomDisplay: (value) => `${value} min`,
  },
  Booking: {
    mode: DatePickerMode.calendarBooking,
    ...shop,
    customData: { startTime: "2024-05-15 10:00", endTime: "2024-05-15 13:00" },
  },
  Takeaway: { mode: DatePickerMode.calendarTakeaway, ...shop },
  "Rent by the hour": {
    mode: DatePickerMode.rentByHour,
    ...shop,
    customData: { startTime: "2024-05-15 10:00", endTime: "2024-05-15 11:30" },
  },
  "One night": { mode: DatePickerMode.rentOneNight, isMultiple: true },
  "Many nights": { mode: DatePickerMode.rentManyDays, ...stay },
  Holiday: { mode: DatePickerMode.holidayPayPicker, ...stay },
  "Dressed by its caller": {
    mode: DatePickerMode.calendar,
    ...stay,
    disableDateChange: true,
    buttonSelect: "Book",
    options: { textSecondaryColor: lightTheme.color.primary },
    subHeader: <TextSmGrey style={{ padding: "12px 16px 0" }}>Prices for one night</TextSmGrey>,
    // Days outside any range marking show $90 and all others $80, so the price follows the
    // selection as it is drawn.
    subDay: ({ dayType }) => (
      <TextXxs style={{ textAlign: "center" }}>{dayType === RangeDisplayType.NONE ? "$90" : "$80"}</TextXxs>
    ),
  },
  "On the hour": { mode: DatePickerMode.time, selected: "09:00", minuteInterval: 15, zeroTitle: "o'clock" },
  "Right to left": { mode: DatePickerMode.calendar, ...stay, isGregorian: false },
  Queue: { mode: DatePickerMode.registerQueue, ...shop },
};

export function Pickers() {
  // Accepts numbers as well as strings, since the number pickers share this state with the date
  // pickers.
  const [result, setResult] = useState<string | number>("");
  const results = {
    onTimePickerChange: setResult,
    // The example range reads "2024-05-10 to 2024-05-14". `satisfies` gives the parameters their
    // types without widening the object.
    onMultiplePickerChange: ({ fromDate, toDate }) => setResult(`${fromDate} to ${toDate}`),
  } satisfies PickerSettings;
  // The starting day is 31 January, a day that February and the 30-day months lack, so turning the
  // month wheel exercises that case.
  const chooseMonth = () =>
    modalManager.open(ModalName.SCROLL_DATE_TIME_PICKER_MODAL, {
      initialValue: "2024-01-31",
      // The wheels' date is turned into year-month-day text first, as the state holds only strings
      // and numbers. These callbacks are separate from `results`, which this modal does not
      // receive.
      onSelectDateTime: (date) => setResult(formatYmd(date)),
    });

  return (
    <>
      <Specimen title="Modes" width={220}>
        <output aria-label="Result">{result}</output>
        {Object.entries(MODES).map(([title, settings]) => (
          <Opener
            key={title}
            title={title}
            onPress={() => modalManager.open(ModalName.MY_CALENDAR_PICKER, { ...settings, ...results })}
          />
        ))}
        <Opener title="Year and month wheels" onPress={chooseMonth} />
      </Specimen>
      <Specimen title="The planner's page" width={400} style={{ height: 650, padding: 0, overflow: "hidden" }}>
        <CalendarPickerScreen
          mode={DatePickerMode.calendar}
          isCagendarSelect
          isTask
          useDayItems={useDayItems}
          {...stay}
          {...results}
        />
      </Specimen>
      <Specimen title="A number that reports at rest">
        <MyCalendarPicker
          mode={DatePickerMode.number_only}
          headerTitle="Minutes"
          initNumberValue={20}
          needKeepModal
          {...results}
        />
      </Specimen>
    </>
  );
}
