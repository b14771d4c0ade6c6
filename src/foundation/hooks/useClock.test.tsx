/*
 * Checks with fake timers that the clock hook follows jumps of the system time, both forwards and
 * backwards.
 */
import { act, renderHook } from "@testing-library/react";
import { expect, onTestFinished, test, vi } from "vitest";
import { useClock } from "./useClock";

test("the time is right a second after a sleep, and after the clock was put back", () => {
  vi.useFakeTimers({ now: new Date("2026-12-28T23:50:30Z") });
  onTestFinished(() => void vi.useRealTimers());
  const { result } = renderHook(() => useClock(() => new Date().toISOString()));
  for (const time of ["2026-12-29T07:10:15.000Z", "2026-12-28T22:00:15.000Z"]) {
    // Timers stand still during a sleep.
    vi.setSystemTime(new Date(time));
    // One tick of the hook's interval sees that the minute differs from the remembered one and has
    // the value read again. Advancing also moves the fake date, hence 16 seconds instead of 15.
    act(() => vi.advanceTimersByTime(1000));
    expect(result.current).toBe(time.replace("15.000", "16.000"));
  }
});
