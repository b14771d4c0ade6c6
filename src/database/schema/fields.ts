import type { Fields, TimeInput } from "./columns";
import type { Identified, Model } from "./Model";

export const columnsOf = (model: Model): string[] => Object.keys(model.columns);

/** Copies the columns that the source has, including null. Undefined and unknown fields are skipped. */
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

/** Returns an object with the id and the named columns. Without a record, all values are missing. */
export function pickColumns(record: Identified | null | undefined, columns: readonly string[]): Fields {
  const fields: Fields = { ...record };
  return Object.fromEntries(["id", ...columns].map((name) => [name, fields[name]]));
}

const TIME_WITHOUT_OFFSET = /^\d{4}-\d\d-\d\d[T ]\d\d:\d\d(:\d\d(\.\d+)?)?$/;

/** A text without an offset is read as UTC. Returns the present time for no value, and NaN for an unreadable one. */
export function toUtcMillis(time?: TimeInput | null): number {
  if (time === undefined || time === null) return Date.now();
  return new Date(typeof time === "string" && TIME_WITHOUT_OFFSET.test(time) ? `${time}Z` : time).getTime();
}
