/*
 * Renders the picker with wheels and with text fields, simulates clicks and typing, and compares
 * the dates and problems that reach the callbacks. Where a whole list of calls is compared, an
 * extra report, such as one on mount, fails the test too.
 */
import { fireEvent, render, screen, within } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { ScrollDateTimePicker } from "./ScrollDateTimePicker";

const wheel = (name: string) => within(screen.getByRole("listbox", { name }));
const type = (mask: string, value: string) => fireEvent.change(screen.getByLabelText(mask), { target: { value } });

test("the time wheels keep the day, and count twelve as the start of its half", () => {
  const onChange = vi.fn();
  render(<ScrollDateTimePicker mode="time" initialValue="2024-05-15 12:20" minuteInterval={15} onChange={onChange} />);
  // The order matters, since each report builds on the rows chosen before. The start, 12:20, is PM
  // with hour 0 and minute row 15, so the click on AM gives 00:15.
  for (const [name, row] of [
    ["AM/PM", "AM"],
    ["Minute", "45"],
    ["Hour", "11"],
    ["AM/PM", "PM"],
  ] as const)
    fireEvent.click(wheel(name).getByRole("option", { name: row }));
  expect(onChange.mock.calls.flat()).toEqual([
    new Date(2024, 4, 15, 0, 15),
    new Date(2024, 4, 15, 0, 45),
    new Date(2024, 4, 15, 11, 45),
    new Date(2024, 4, 15, 23, 45),
  ]);
});

// 60 / 7 rounded down gives 8 rows, from 0 to 49. 0 and 90 lie outside 1 to 60 and count as 1.
test.each([
  [7, 8],
  [0, 60],
  [90, 60],
])("an interval of %i gives %i minutes", (interval, count) => {
  render(<ScrollDateTimePicker mode="datetime" is24Hour minuteInterval={interval} onChange={vi.fn()} />);
  expect(wheel("Minute").getAllByRole("option")).toHaveLength(count);
});

test.each([
  ["29/02/2024", "", new Date(2024, 1, 29)],
  ["29022023", "Invalid date", undefined],
  ["010220", "Invalid date", undefined],
])("the typed date %s", (text, problem, date) => {
  const [onChange, setError] = [vi.fn(), vi.fn()];
  render(<ScrollDateTimePicker enableTyping onChange={onChange} setError={setError} />);
  type("DD/MM/YYYY", text);
  expect(setError.mock.calls.flat()).toEqual(["Invalid date and time", problem]);
  expect(onChange.mock.lastCall?.[0]).toEqual(date);
  // Six digits are a problem for `setError` only; the page shows the message for eight digits that
  // name no day.
  expect(screen.queryByText("Invalid date") !== null).toBe(text === "29022023");
});

test("a typed day and time are reported once both are right, and withdrawn when one no longer is", () => {
  const [onChange, setError] = [vi.fn(), vi.fn()];
  render(<ScrollDateTimePicker enableTyping mode="datetime" onChange={onChange} setError={setError} />);
  type("DD/MM", "1505");
  type("HH:MM", "1230");
  fireEvent.click(screen.getByRole("button", { name: "PM" }));
  // 13 is no hour of a twelve-hour clock, so there is no third date, only a problem.
  type("HH:MM", "1330");

  const year = new Date().getFullYear();
  expect(onChange.mock.calls.flat()).toEqual([new Date(year, 4, 15, 0, 30), new Date(year, 4, 15, 12, 30)]);
  expect(setError).toHaveBeenLastCalledWith("Invalid time");
});
