/*
 * Takes the hook through a burst of 50 lines, an own line and a pause on fake timers, and collects
 * what was said.
 */
import { act, renderHook } from "@testing-library/react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { useSpokenLines } from "./useSpokenLines";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test("while others write too fast to listen, only their number is said, and the user's own lines as ever", () => {
  const { result } = renderHook(() => useSpokenLines(false, (count) => `${count} new`));
  const said: string[] = [];
  // Gathered after each step, since the hook removes its lines after five seconds.
  const note = () => said.push(...result.current.lines.map(({ text }) => text).filter((text) => !said.includes(text)));
  const pass = (seconds: number) => {
    act(() => vi.advanceTimersByTime(seconds * 1000));
    note();
  };
  const hear = (text: string) => {
    act(() => result.current.sayUnlessBusy({ id: text, text }));
    note();
  };

  for (let count = 1; count <= 50; count++) {
    hear(`Burst ${count}`);
    pass(0.1);
  }
  act(() => result.current.say({ id: "own", text: "Sent: Stop" }));
  note();
  // The sixth line started the ten-second wait at 0.5 seconds, so the count of 50 - 5 = 45 falls
  // within this pass.
  pass(10);
  hear("Calm again");
  expect(said).toEqual([...[1, 2, 3, 4, 5].map((count) => `Burst ${count}`), "Sent: Stop", "45 new", "Calm again"]);
});
