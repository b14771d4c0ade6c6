/*
 * Checks the names that `getShortName` makes from addresses.
 */
import { expect, test } from "vitest";
import { getShortName } from "./downloadFile";

// The stem includes the extension's letters, so `terms.pdf` becomes `termspdf` plus `.pdf`.
test.each([
  ["", ""],
  ["https://media.test/photo/a_b.c.jpg", "abcjpg.jpg"],
  [`https://media.test/file/${"a".repeat(30)}.pdf`, `${"a".repeat(22)}.pdf`],
  ["https://media.test/file/terms.pdf?lang=en&from=a/b.c#page", "termspdf.pdf"],
  ["https://media.test/file/without-extension", "withoutextension"],
])("%s is saved as %s", (address, name) => expect(getShortName(address)).toBe(name));
