import { readdirSync, readFileSync } from "node:fs";
import { join } from "node:path";

const SOURCES = join(import.meta.dirname, "../src");

/** One field of each of the four slices. */
const STATE_MARKS = ["utilitiesSelected", "favoriteProductIdList", "walletPoint", "clientUnRateList"];

function readSources(isMeant: (path: string) => boolean): string {
  const paths = readdirSync(SOURCES, { recursive: true, encoding: "utf8" });
  const meant = paths.filter((path) => /(?<!\.test)\.tsx?$/.test(path) && isMeant(path));
  return meant.map((path) => readFileSync(join(SOURCES, path), "utf8")).join("\n");
}

/**
 * Returns words by which the business feature's slices, handlers and views can be found in minified files. Views are
 * found by text keys that only this feature uses, handlers by the type of their action.
 */
export function listBusinessMarks(): string[] {
  const own = readSources((path) => path.startsWith("business"));
  const others = readSources((path) => !path.startsWith("business"));
  const gone = STATE_MARKS.filter((mark) => !own.includes(mark));
  if (gone.length > 0) throw new Error(`No longer in the business feature: ${gone.join(", ")}`);
  const textKeys = own.match(/(?<=")(title|btn|label|msg)_\w+(?=")/g) ?? [];
  const actionTypes = own.match(/(?<=(defineRequest|sendingRequest|sendingFields)\(\s*")\w+/g) ?? [];
  return [...STATE_MARKS, ...new Set([...textKeys, ...actionTypes].filter((word) => !others.includes(word)))];
}
