/*
 * Holds the two guides against the folders on disk: every path or file name found in their text
 * must match an existing path, whole or as its end.
 */
import { readdirSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { expect, test } from "vitest";

const ROOT = join(import.meta.dirname, "..");
const inFolder = (folder: string) =>
  readdirSync(join(ROOT, folder), { recursive: true, encoding: "utf8" }).map((path) =>
    join(folder, path).replaceAll("\\", "/"),
  );
const paths = [...readdirSync(ROOT), ...["src", "local", "tests", "bench", "resources"].flatMap(inFolder)];

test.each(["README.md", "CONTRIBUTING.md"])("%s names only files and folders that exist", (guide) => {
  const text = readFileSync(join(ROOT, guide), "utf8");
  // A bare name that follows a star or a dot is skipped, so "*.test.ts" is not taken for a file
  // "test.ts".
  const named =
    text.match(/\b(src|local|tests|bench|resources)\/[\w./-]*\w|(?<![*.])\b[\w-]+\.(tsx?|json|md)\b/g) ?? [];
  expect(named.length).toBeGreaterThan(0);
  expect(named.filter((name) => !paths.some((path) => path === name || path.endsWith(`/${name}`)))).toEqual([]);
});
