/*
 * Feeds small handmade reports to `countResults` and compares both totals.
 */
import { expect, test } from "vitest";
import { countResults } from "./countResults";

const file = (status: string, ...tests: string[]) => ({
  status,
  assertionResults: tests.map((each) => ({ status: each })),
});

// A file that does not load has no results, so its status alone adds 1, and two such files give 2.
// In the last case only the bad exit raises 0 to 1.
test.each([
  ["a good run", [file("passed", "passed", "skipped")], true, { passed: 1, failed: 0 }],
  ["failed tests", [file("failed", "passed", "failed", "failed")], false, { passed: 1, failed: 2 }],
  ["files that do not load", [file("failed"), file("failed")], false, { passed: 0, failed: 2 }],
  ["an error outside any test", [file("passed", "passed")], false, { passed: 1, failed: 1 }],
])("counts %s", (_case, testResults, hasExitedWell, counts) => {
  expect(countResults({ testResults }, hasExitedWell)).toEqual(counts);
});
