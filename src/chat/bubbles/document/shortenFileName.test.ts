/*
 * Checks shortenFileName against names at, over and far beyond its limit of 30.
 */
import { expect, test } from "vitest";
import { shortenFileName } from "./shortenFileName";

// For 35 letters and ".docx", the ending takes 5 of the 30 places and the dots 3, so 22 letters
// stay.
test.each([
  [`${"a".repeat(26)}.pdf`, `${"a".repeat(26)}.pdf`],
  [`${"a".repeat(35)}.docx`, `${"a".repeat(22)}....docx`],
  [`invoice.pdf${" ".repeat(40)}.exe`, `invoice.pdf${" ".repeat(12)}....exe`],
  ["Invoice \u202Efdp.exe", "Invoice fdp.exe"],
  [`${"a".repeat(39)}z`, `${"a".repeat(26)}...z`],
  [`v1.${"a".repeat(36)}z`, `v1.${"a".repeat(23)}...z`],
  [`${"🌄".repeat(40)}.png`, `${"🌄".repeat(23)}....png`],
])("name %# is cut before its true ending", (name, shown) => expect(shortenFileName(name)).toBe(shown));
