import type { Fields, TimeInput } from "./columns";
import type { Identified, Model } from "./Model";

export const columnsOf = (model: Model): string[] => Object.keys(model.columns);

/** Copies the columns that the source carries. Null is a value; an unset field and a foreign name are passed over. */
export function assignFields(
  model: Model,
  target: Record<string, unknown>,
  source: object | null | undefined,
  skipped: readonly string[] = [],
): void {
  for (const [name, value] of Object.entries(source ?? {})) {
    if (value !== undefined && Object.hasOwn(model.columns, name) && !skipped.includes(name)) target[name] = value;
  }
}

/** The id and the named columns as a plain object. Without a record every value is missing. */
export function pickColumns(record: Identified | null | undefined, columns: readonly string[]): Fields {
  const fields: Fields = { ...record };
  return Object.fromEntries(["id", ...columns].map((name) => [name, fields[name]]));
}

const TIME_WITHOUT_OFFSET = /^\d{4}-\d\d-\d\d[T ]\d\d:\d\d(:\d\d(\.\d+)?)?$/;

/** A time text without an offset counts as UTC. No value is now; an unreadable one is NaN. */
export function toUtcMillis(time?: TimeInput | null): number {
  if (time === undefined || time === null) return Date.now();
  return new Date(typeof time === "string" && TIME_WITHOUT_OFFSET.test(time) ? `${time}Z` : time).getTime();
}
