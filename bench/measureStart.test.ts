import { expect, test } from "vitest";
import { compressedKilobytes, listStartFiles, START_LANGUAGES } from "./measureStart";

test.each(START_LANGUAGES)("a start in %s loads one table of texts, and at most 250 KB of code", async (language) => {
  const files = await listStartFiles(language);
  const tables = files.flatMap(({ pathname }) => pathname.match(/\/([a-z]{2})-[\w-]{8}\.js$/)?.[1] ?? []);
  expect(tables).toEqual([language]);
  // React alone is more than this: a smaller figure would mean that files went uncounted.
  expect(compressedKilobytes(files)).toBeGreaterThan(50);
  expect(compressedKilobytes(files)).toBeLessThanOrEqual(250);
});
