import { readFileSync } from "node:fs";
import { expect, test } from "vitest";
import { listBusinessMarks } from "./businessMarks";
import { compressedKilobytes, listStartFiles, START_LANGUAGES } from "./measureStart";

test.each(START_LANGUAGES)(
  "a start in %s loads one table of texts, no business code, and at most 250 KB",
  async (language) => {
    const files = await listStartFiles(language);
    const tables = files.flatMap(({ pathname }) => pathname.match(/\/([a-z]{2})-[\w-]{8}\.js$/)?.[1] ?? []);
    expect(tables).toEqual([language]);

    const codeFiles = files.filter(({ pathname }) => !pathname.match(`/${language}-[\\w-]{8}\\.js$`));
    const code = codeFiles.map((file) => readFileSync(file, "utf8")).join();
    expect(listBusinessMarks().filter((mark) => code.includes(mark))).toEqual([]);

    // React alone is larger than this, so a smaller figure would mean that files were not counted.
    expect(compressedKilobytes(files)).toBeGreaterThan(50);
    expect(compressedKilobytes(files)).toBeLessThanOrEqual(250);
  },
);
