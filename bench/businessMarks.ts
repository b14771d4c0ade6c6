import { readdirSync, readFileSync } from "node:fs";
import { join } from "node:path";

const SOURCES = join(import.meta.dirname, "../src");

/** A field of each of the four slices. */
const STATE_MARKS = ["utilitiesSelected", "favoriteProductIdList", "walletPoint", "clientUnRateList"];

function readSources(isMeant: (path: string) => boolean): string {
  const paths = readdirSync(SOURCES, { recursive: true, encoding: "utf8" });
  const meant = paths.filter((path) => /(?<!\.test)\.tsx?$/.test(path) && isMeant(path));
  return meant.map((path) => readFileSync(join(SOURCES, path), "utf8")).join("\n");
}

/**
 * Words that outlive minifying and give away the business feature's slices, handlers and views in a built file. A view
 * is known by the text keys that only this feature names, a handler by its action's type.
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
