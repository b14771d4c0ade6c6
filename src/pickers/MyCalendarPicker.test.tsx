/*
 * Tests the date picker through what a user meets: elements are found by role and name and
 * pressed, and the calls of the change callbacks are compared. The clock is faked, so the current
 * day is fixed and time moves only when a test moves it. In the booking tests, both slot services
 * return promises that are kept by day, so each test decides when, and in which order, the answers
 * arrive.
 */
import { act, fireEvent, render, screen } from "@testing-library/react";
import { type ReactNode, StrictMode } from "react";
import { afterEach, beforeEach, describe, expect, test, vi } from "vitest";
import { MyAlertDialog } from "@/kit/dialogs/MyAlertDialog";
import { useIsLoading } from "@/kit/feedback/loading";
import { useToast } from "@/kit/feedback/toasts";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { ThemeProvider } from "@/kit/theme/ThemeProvider";
import { lightTheme } from "@/kit/theme/themes";
import { translator } from "@/locales/translator";
import { BusinessOwnerService } from "@/services/api/BusinessOwnerService";
import type { BookingTableTimes, DayWorkingTime } from "@/services/api/business/records";
import { OrderService } from "@/services/api/OrderService";
import { createNetworkError } from "@/services/http/sendRequest";
import { DatePickerMode as Mode } from "./DatePickerMode";
import { MyCalendarPicker } from "./MyCalendarPicker";
import { ScrollDateTimePicker } from "./month/ScrollDateTimePicker";
import type { PickerSettings } from "./PickerSettings";

// Months count from 0, so this is 15 May 2024, 14:03. Tests that give no day start on the 15th.
beforeEach(() => void vi.useFakeTimers({ now: new Date(2024, 4, 15, 14, 3) }));
afterEach(() => void vi.useRealTimers());

/**
 * In development, `StrictMode` runs effects twice on mount, so a report that is sent twice would
 * show up in the tests.
 */
const inTheme = {
  wrapper: ({ children }: { children: ReactNode }) => (
    <StrictMode>
      <ThemeProvider theme={lightTheme}>{children}</ThemeProvider>
    </StrictMode>
  ),
};

/**
 * One mock serves both callbacks, so a test need not know which of them the mode uses.
 */
function show(settings: PickerSettings) {
  const report = vi.fn();
  render(<MyCalendarPicker {...settings} onTimePickerChange={report} onMultiplePickerChange={report} />, inTheme);
  return report;
}

/** Waits after the press, because buttons ignore a quick second one. */
function press(name: string, role = "button") {
  fireEvent.click(screen.getByRole(role, { name }));
  vi.advanceTimersByTime(600);
}
/**
 * Works for the days 10 to 31 of May 2024: the day is not padded, so 5 would give "05/5/2024".
 */
const pressDay = (day: number) => press(`${day}, 05/${day}/2024`, "gridcell");
const isDisabled = (name: string) => screen.getByRole<HTMLButtonElement>("button", { name }).disabled;
const pressedTexts = () => screen.queryAllByRole("button", { pressed: true }).map((button) => button.textContent);

// The 21st lies after the maximum, so pressing it must choose nothing and leave the button
// disabled. The range from the 10th to the 12th then counts 12 - 10 + 1 = 3 days.
test("a planner range can be selected once it has a day, and counts both its ends", () => {
  // Four items on one day make its cell read "12 +1", so the number counts those beyond the first
  // three.
  const items = ["a", "b", "c", "d"].map((id) => ({ id, color: "green" }));
  const report = show({
    mode: Mode.calendar,
    isMultiple: true,
    isCagendarSelect: true,
    maximumDate: "2024-05-20",
    useDayItems: (day) => (day === "2024-05-12" ? items : []),
  });
  pressDay(21);
  expect(isDisabled("Select")).toBe(true);

  pressDay(10);
  press("12 +1, 05/12/2024", "gridcell");
  expect(screen.getAllByRole("gridcell", { selected: true }).map((cell) => cell.textContent)).toEqual([
    "10",
    "11",
    "12+1",
  ]);
  expect(screen.getByRole("status").textContent).toContain("3 day(s)");
  press("Select");
  expect(report.mock.calls).toEqual([[{ fromDate: "2024/05/10", toDate: "2024/05/12" }, undefined]]);
});

// In 2023, January lies before the minimum in April, and there is no earlier year to go to. In
// 2025 nothing is blocked. In 2026, June would pass the maximum, so the choice moves to 10 March;
// that is why February then reports the 10th and not the 15th.
test("the month selector blocks the months of the year that it shows", () => {
  const report = show({
    mode: Mode.monthYear,
    selected: "2024-06-15",
    minimumDate: "2023-04-20",
    maximumDate: "2026-03-10",
  });
  const blocked = () => ["January", "December"].map(isDisabled);
  press("Previous year");
  expect([...blocked(), isDisabled("Previous year")]).toEqual([true, false, true]);
  press("Next year");
  press("Next year");
  expect(blocked()).toEqual([false, false]);
  press("Next year");
  expect([...blocked(), ...pressedTexts()]).toEqual([false, true, "March"]);
  press("February");
  press("Select");
  expect(report.mock.calls[0]?.[0]).toBe("2026-02-10");
});

// This mode has no footer here, so the report comes without a press.
test("a number wheel without buttons reports its first value once", () => {
  expect(show({ mode: Mode.number_only, initNumberValue: 7, type: "delay" }).mock.calls).toEqual([
    [7, "delay", undefined],
  ]);
});

// The wheels remember the 31st that they began with: it becomes 29 in February 2024 and 28 in
// February 2023, but March gets 31 again instead of staying at 28.
test("the month wheels keep the time, and as much of the day as the month has", () => {
  const onChange = vi.fn();
  render(
    <ScrollDateTimePicker
      initialValue="2024-01-31 09:30"
      minimumDate="2023-01-01"
      maximumDate="2025-01-01"
      onChange={onChange}
    />,
    inTheme,
  );
  // The presses choose February, then the year 2023, then March. Each reports at once, and the
  // expected dates count months from 0.
  for (const name of ["2", "2023", "3"]) press(name, "option");
  expect(onChange.mock.calls.flat()).toEqual([
    new Date(2024, 1, 29, 9, 30),
    new Date(2023, 1, 28, 9, 30),
    new Date(2023, 2, 31, 9, 30),
  ]);
});

describe("bookings", () => {
  // Holds the fields of both services, so that one `answer` suits every mode.
  type Answer = BookingTableTimes & DayWorkingTime;
  // A second request for the same day replaces the entry, so only the latest one can be settled.
  const requests = new Map<string, { resolve(answer: Answer): void; reject(error: Error): void }>();
  const ask = (day: string) => new Promise<Answer>((resolve, reject) => requests.set(day, { resolve, reject }));
  // The asynchronous `act` lets the promise and the redraw it causes finish before the test goes
  // on. A day that was never requested is passed over silently.
  const answer = (day: number, ...times: string[]) =>
    act(async () =>
      requests.get(`2024-05-${day}`)?.resolve({
        booking_times: times.map((time) => ({ time, can_book: true })),
        table_use_time: 120,
        is_close_date: false,
        working_times: times.map((time) => ({ start_time: time, end_time: "22:00" })),
      }),
    );

  // The modal manager is shared by all tests, so it is emptied first, and the alert is registered
  // so that it can open. Vitest runs the returned function after each test.
  beforeEach(() => {
    modalManager.closeAll();
    modalManager.setup({ [ModalName.ALERT]: MyAlertDialog });
    vi.spyOn(OrderService, "fetchBookingTableTimes").mockImplementation(({ arrival_date }) => ask(arrival_date));
    vi.spyOn(BusinessOwnerService, "getTodayWorkingTime").mockImplementation(({ date }) => ask(date));
    return () => vi.restoreAllMocks();
  });

  // A later second press fills the range between, and a third one starts anew. A second press
  // before the start becomes the new start. Pressing the start twice leaves the range open, so
  // 11:00 can still end it.
  test.each([
    [
      ["10:00", "12:00"],
      ["10:00", "11:00", "12:00"],
    ],
    [["10:00", "12:00", "11:00"], ["11:00"]],
    [["11:00", "10:00"], ["10:00"]],
    [
      ["10:00", "10:00", "11:00"],
      ["10:00", "11:00"],
    ],
  ])("presses on %j mark %j", async (presses, marked) => {
    show({ mode: Mode.calendarBooking });
    await answer(15, "10:00", "11:00", "12:00");
    for (const time of presses) press(time);
    expect(pressedTexts()).toEqual(marked);
  });

  // Without a start, the button opens an alert and reports nothing. The slot at 23:00 plus the 120
  // minutes of the answer ends at 01:00, so the end must fall on the next day.
  test("a rental asks for its start, and ends when the service says", async () => {
    const report = show({ mode: Mode.rentByHour });
    await answer(15, "23:00");
    press("Select");
    expect([modalManager.isOpen(ModalName.ALERT), report.mock.calls.length]).toEqual([true, 0]);
    press("23:00");
    press("Select");
    expect(report.mock.calls).toEqual([
      ["2024-05-15", undefined, { startTime: "2024-05-15 23:00", endTime: "2024-05-16 01:00" }],
    ]);
  });

  describe.each([Mode.calendarBooking, Mode.rentByHour])("the caller's times in mode %i", (mode) => {
    const customData = { startTime: "2024-05-15 10:00", endTime: "2024-05-15 10:30" };

    // The end stays at 10:30, although 120 minutes from 10:00 would give 12:00: loading the slots
    // must not recompute the caller's times.
    test("survive the first load", async () => {
      const report = show({ mode, customData });
      await answer(15, "10:00", "11:00");
      expect(pressedTexts()).toEqual(["10:00"]);
      press("Select");
      expect(report.mock.calls[0]?.[2]).toEqual(customData);
    });

    // The times belong to the 15th, so moving to the 16th must drop them, whether or not the first
    // day had a matching slot. With nothing chosen, the button must not report.
    test.each([[[]], [["10:00"]]])("go with a change of day, when the first day had the slots %j", async (slots) => {
      const report = show({ mode, customData });
      await answer(15, ...slots);
      pressDay(16);
      await answer(16);
      press("Select");
      expect(report).not.toHaveBeenCalled();
    });
  });

  // The 16th is answered first and the 15th after it. The slot of the 15th must not replace the
  // one for the day now shown.
  test.each([Mode.calendarBooking, Mode.calendarTakeaway])(
    "in mode %i a late answer for an earlier day is dropped",
    async (mode) => {
      show({ mode, businessId: "shop" });
      pressDay(16);
      await answer(16, "16:00");
      await answer(15, "15:00");
      expect([screen.queryAllByText(/^15:00/).length, screen.queryAllByText(/^16:00/).length]).toEqual([0, 1]);
    },
  );

  // The message of an ordinary error goes to a toast, while a network error opens the alert.
  test("a failed fetch says why, leaves no slots and frees the window", async () => {
    show({ mode: Mode.calendarBooking });
    await answer(15, "10:00");
    pressDay(16);
    expect(useIsLoading.getState()).toBe(true);
    await act(async () => requests.get("2024-05-16")?.reject(new Error("Closed for good")));
    expect([useIsLoading.getState(), useToast.getState()?.text]).toEqual([false, "Closed for good"]);
    screen.getByText(translator.t("title_business_booking_times_empty"));

    // Checked before the network error, so that the alert found below can only come from that one.
    expect(modalManager.isOpen(ModalName.ALERT)).toBe(false);
    pressDay(17);
    await act(async () => requests.get("2024-05-17")?.reject(createNetworkError()));
    expect(modalManager.isOpen(ModalName.ALERT)).toBe(true);
  });
});

// The label still reads "May 2024" after PageDown, so the keys obey the setting as the buttons do.
test("with `disableDateChange` neither arrows, label nor keys leave the month", () => {
  show({ mode: Mode.calendar, disableDateChange: true });
  expect(["Previous month", "May 2024", "Next month"].map(isDisabled)).toEqual([true, true, true]);
  fireEvent.keyDown(screen.getByRole("grid"), { key: "PageDown" });
  expect(screen.getByRole("grid").getAttribute("aria-label")).toBe("May 2024");
});

// The minimum blocks January and February, and a row has three months. Up from May would reach
// February, so the focus stays. Down leads to August and right to September, Home goes to March as
// the first free month, and left from there stays.
test("the arrows walk the months as a grid, and pass none that is blocked", () => {
  show({ mode: Mode.monthYear, minimumDate: "2024-03-10" });
  screen.getByRole("button", { name: "May" }).focus();
  const reached = ["ArrowUp", "ArrowDown", "ArrowRight", "Home", "ArrowLeft"].map((key) => {
    fireEvent.keyDown(document.activeElement ?? document, { key });
    return document.activeElement?.textContent;
  });
  expect(reached).toEqual(["May", "August", "September", "March", "March"]);
});
