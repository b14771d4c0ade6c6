/*
 * Follows a booking field through the calendar route and back. Navigation is mocked, so the test
 * plays the navigator: it takes the parameters that the field passed to `navigate` and draws the
 * screen with them.
 */
import { cleanup, fireEvent, render, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { goBack, navigate } from "@/kit/navigation/navigation";
import { RouteName } from "@/kit/navigation/RouteName";
import { ThemeProvider } from "@/kit/theme/ThemeProvider";
import { lightTheme } from "@/kit/theme/themes";
import { OrderService } from "@/services/api/OrderService";
import { CalendarPickerScreen } from "./CalendarPickerScreen";
import { DatePickerMode } from "./DatePickerMode";
import { MyCalendarPickerForm } from "./MyCalendarPickerForm";
import type { PickerSettings } from "./PickerSettings";

// Vitest moves this call above the imports, so the components get the mocks too.
vi.mock("@/kit/navigation/navigation", () => ({ goBack: vi.fn(), navigate: vi.fn() }));

test("a booking field opens the route on its value, and Select goes one step back and reports", async () => {
  const report = vi.fn();
  render(
    <ThemeProvider theme={lightTheme}>
      <MyCalendarPickerForm
        mode={DatePickerMode.calendarBooking}
        label="Arrival"
        value="2024-05-15"
        onTimePickerChange={report}
      />
    </ThemeProvider>,
  );
  fireEvent.click(screen.getByRole("button", { name: /Arrival/ }));
  // Without a call, `name` is undefined and the next check fails with a readable message.
  const [name, params] = vi.mocked(navigate).mock.calls[0] ?? [];
  expect(name).toBe(RouteName.CALENDAR_PICKER_SCREEN);
  // The field is gone before the screen appears, so the report can only come through the callback
  // in the parameters.
  cleanup();

  vi.spyOn(OrderService, "fetchBookingTableTimes").mockResolvedValue({
    booking_times: [{ time: "10:00", can_book: true }],
    table_use_time: 60,
  });
  render(
    <ThemeProvider theme={lightTheme}>
      <CalendarPickerScreen
        route={{ key: "picker", name: RouteName.CALENDAR_PICKER_SCREEN, params: params as PickerSettings }}
      />
    </ThemeProvider>,
  );
  // The slots arrive asynchronously, so this waits for the button.
  fireEvent.click(await screen.findByRole("button", { name: "10:00" }));
  fireEvent.click(screen.getByRole("button", { name: "Select" }));
  expect(goBack).toHaveBeenCalledOnce();
  // Only the first argument of each call is compared. The field's day and the slot "10:00" join to
  // "2024-05-15 10:00".
  expect(report.mock.calls.map(([value]) => value)).toEqual(["2024-05-15 10:00"]);
});
