/*
 * A table of awkward names and the names they are saved under.
 */
import { expect, test } from "vitest";
import { toSafeFileName } from "./fileNames";

// "가" takes three bytes: 78 × 3 + 4 is 238, and a 79th would make 241, over 240.
test.each([
  ["C:\\Windows\\plan.txt", "plan.txt"],
  ['10:30 "notes"?\0.txt', "10_30 _notes___.txt"],
  ["Invoice\u202Efdp.exe", "Invoice_fdp.exe"],
  ["..", "download"],
  ["NUL.txt", "_NUL.txt"],
  [`${"가".repeat(100)}.pdf`, `${"가".repeat(78)}.pdf`],
])("%j is saved as %j", (name, safeName) => {
  expect(toSafeFileName(name)).toBe(safeName);
});
