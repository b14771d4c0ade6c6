/*
 * Checks what the app loads until its first screen, in each language: the tables of texts, marks
 * of business code and the compressed size.
 */
import { readFileSync } from "node:fs";
import { expect, test } from "vitest";
import { listBusinessMarks } from "./businessMarks";
import { compressedKilobytes, listStartFiles, START_LANGUAGES } from "./measureStart";

/**
 * Gives "de" for a path that ends in /de-AbC12_x9.js, and undefined for files named otherwise.
 */
const getTableLanguage = ({ pathname }: URL) => pathname.match(/\/([a-z]{2})-[\w-]{8}\.js$/)?.[1];

test("in every language, a start loads one table of texts, no business code, and at most 250 KB", async () => {
  const starts = await listStartFiles();
  const tables = starts.map((files) => files.map(getTableLanguage).filter(Boolean));
  expect(tables).toEqual(START_LANGUAGES.map((language) => [language]));

  const code = starts
    .flat()
    .filter((file) => !getTableLanguage(file))
    .map((file) => readFileSync(file, "utf8"));
  // Compares the marks that were found, so a failure names them.
  expect(listBusinessMarks().filter((mark) => code.some((text) => text.includes(mark)))).toEqual([]);

  const sizes = starts.map(compressedKilobytes);
  // React alone is larger than this, so a smaller figure would mean that files were not counted.
  expect(Math.min(...sizes)).toBeGreaterThan(50);
  expect(Math.max(...sizes)).toBeLessThanOrEqual(250);
});
