/*
 * Drives the button with fake timers to pin down two things: which clicks of a burst count as a
 * press, and when holding the button replaces the press.
 */
import { fireEvent, render, screen } from "@testing-library/react";
import { expect, onTestFinished, test, vi } from "vitest";
import { DebouncedPressable } from "./DebouncedPressable";

test("a burst of clicks is one press, also across redrawing; the next goes to the current handler", () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const [first, second] = [vi.fn(), vi.fn()];
  const { rerender } = render(<DebouncedPressable onPress={first} />);
  const clickAfter = (milliseconds: number) => {
    vi.advanceTimersByTime(milliseconds);
    fireEvent.click(screen.getByRole("button"));
  };

  // The clicks come at 0, 300 and 600 ms. The third is dropped although 600 exceeds the quiet time
  // of 555, because the dropped click at 300 has restarted the wait.
  clickAfter(0);
  rerender(<DebouncedPressable onPress={second} />);
  clickAfter(300);
  clickAfter(300);
  expect([first.mock.calls, second.mock.calls]).toEqual([[[]], []]);
  clickAfter(600);
  expect([first.mock.calls, second.mock.calls]).toEqual([[[]], [[]]]);
});

// The numbers are the time held and the pixels moved. 349 is just short of the default 350 ms; 2
// pixels are within the tolerance of 6, and 20 are not.
test.each([
  ["released early", 349, 0, ["press"]],
  ["held", 350, 2, ["long press"]],
  ["held while it moves", 350, 20, ["press"]],
])("a button that is %s", (_, milliseconds, distance, expected) => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const heard: string[] = [];
  render(<DebouncedPressable onPress={() => heard.push("press")} onLongPress={() => heard.push("long press")} />);
  const button = screen.getByRole("button");
  // A mouse event, because jsdom's pointer events have no coordinates.
  fireEvent(button, new MouseEvent("pointerdown", { bubbles: true }));
  fireEvent(button, new MouseEvent("pointermove", { bubbles: true, clientX: distance }));
  vi.advanceTimersByTime(milliseconds);
  fireEvent.pointerUp(button);
  fireEvent.click(button);
  // This ends the quiet time of the press guard and runs the timer that stops swallowing clicks,
  // so the next click must count as a press again.
  vi.advanceTimersByTime(1000);
  expect(heard).toEqual(expected);

  fireEvent.click(button);
  expect(heard).toEqual([...expected, "press"]);
});
