/*
 * Passes each case through `reportFigure` and compares its return value and its printed line in
 * one step.
 */
import { expect, test, vi } from "vitest";
import { atMost } from "./Measurement";
import { reportFigure } from "./reportFigure";

// The limit applies after rounding: 1.204 becomes 1.2 and passes, 1.206 becomes 1.21 and misses.
// NaN misses too, since no comparison with it is true.
test.each([
  ["chat.open.ratio", atMost(1.2, 1.204), "chat.open.ratio 1.2 (at most 1.2)", true],
  ["chat.open.ratio", atMost(1.2, 1.206), "chat.open.ratio 1.21 (at most 1.2) MISSED", false],
  ["chat.open.ratio", atMost(1.2, Number.NaN), "chat.open.ratio NaN (at most 1.2) MISSED", false],
  ["chat.open.ms", atMost(50, 99), "chat.open.ms 99 (at most 50)", true],
  ["send.stored.ratio", 2.345, "send.stored.ratio 2.35", true],
])("%s of %o is reported as %s", (name, figure, line, isMet) => {
  const print = vi.spyOn(console, "log").mockReturnValue();
  // A figure without a limit is logged as two arguments, hence the join.
  expect([reportFigure(name, figure), print.mock.lastCall?.join(" ")]).toEqual([isMet, line]);
});
