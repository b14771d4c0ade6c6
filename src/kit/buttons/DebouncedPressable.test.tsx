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

  clickAfter(0);
  rerender(<DebouncedPressable onPress={second} />);
  clickAfter(300);
  clickAfter(300);
  expect([first.mock.calls, second.mock.calls]).toEqual([[[]], []]);
  clickAfter(600);
  expect([first.mock.calls, second.mock.calls]).toEqual([[[]], [[]]]);
});
