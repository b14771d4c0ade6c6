import type { Measurement } from "./Measurement";
import { measureDatabase } from "./measureDatabase";
import { measureList } from "./measureList";
import { measureStart } from "./measureStart";

/** What `npm run bench` runs, in this order. */
export const measurements: Record<string, Measurement> = {
  start: measureStart,
  list: measureList,
  database: measureDatabase,
};
