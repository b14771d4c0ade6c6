/*
 * Runs waitFor on a fake clock to pin down when it settles and that it clears its timers.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { waitFor } from "./waitFor";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

// Polls fall at 300, 600 and 900. A condition true from 950 is caught by the final check at 1000;
// one from 1001 is too late.
test.each([
  { holdsFrom: 0, outcome: "met at 300" },
  { holdsFrom: 950, outcome: "met at 1000" },
  { holdsFrom: 1001, outcome: "refused at 1000" },
])("a condition that holds from $holdsFrom ms is $outcome and leaves no timer", async ({ holdsFrom, outcome }) => {
  const start = Date.now();
  const elapsed = () => Date.now() - start;
  const report = (word: string) => () => [`${word} at ${elapsed()}`, vi.getTimerCount()];
  const result = waitFor(() => elapsed() >= holdsFrom, 1000).then(report("met"), report("refused"));
  // Fake time has to advance before the result is awaited, or it would never settle.
  await vi.advanceTimersByTimeAsync(2000);
  expect(await result).toEqual([outcome, 0]);
});
