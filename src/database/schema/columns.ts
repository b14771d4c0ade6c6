/** The types of column. Each converts any value to its own type, so that the types of rows can be relied on. */

export type Fields = Readonly<Record<string, unknown>>;
export type TimeInput = Date | string | number;

/** A record of the service that is stored unchanged and never read here. */
export type OpaqueRecord = Fields;

export interface Column<Value, Input = Value> {
  coerce(value: unknown, row: Fields): Value;
  /** Called before `coerce`, but only when a row is written. */
  copy?(value: Input): unknown;
}

export const orEmptyObject = <Value>(value: Value) => value || {};
export const orEmptyArray = <Value>(value: Value) => value || [];

const toText = <Text extends string>(value: unknown) => (typeof value === "string" ? (value as Text) : null);
const toNumber = (value: unknown) => (typeof value === "number" && Number.isFinite(value) ? value : null);
const toFlag = (value: unknown) =>
  value === true || value === 1 ? true : value === false || value === 0 ? false : null;

function toDate(value: unknown): Date | null {
  if (value === null || value === undefined) return null;
  const date = value instanceof Date ? value : new Date(typeof value === "string" ? value : Number(value));
  return Number.isNaN(date.getTime()) ? null : date;
}

/** `Text` lists the values that the service is known to send. Others are stored as well. */
export const text = <Text extends string = string>(): Column<Text | ""> => ({
  coerce: (value) => toText<Text>(value) ?? "",
});
export const optionalText = <Text extends string = string>(): Column<Text | null> => ({ coerce: toText<Text> });

export const number: Column<number> = { coerce: (value) => toNumber(value) ?? 0 };
export const optionalNumber: Column<number | null> = { coerce: toNumber };

/** Milliseconds since the epoch. The repository reads a time text before it writes it here. */
export const millis: Column<number, TimeInput> = { coerce: number.coerce };

export const flag: Column<boolean> = { coerce: (value) => toFlag(value) ?? false };
export const optionalFlag: Column<boolean | null> = { coerce: toFlag };

export const date: Column<Date, TimeInput> = { coerce: (value) => toDate(value) ?? new Date(0) };
export const optionalDate: Column<Date | null, TimeInput> = { coerce: toDate };

/** Copies through JSON, so that a row shares no objects with its source and contains no files, functions or proxies. */
const copyAsJson = (value: unknown): unknown => value && JSON.parse(JSON.stringify(value) ?? "null");

/** A missing value becomes `{}`, so all fields of `Value` have to be optional. */
export const object = <Value = OpaqueRecord>(): Column<Value> => ({
  coerce: (value) => orEmptyObject(value) as Value,
  copy: copyAsJson,
});

export const list = <Item = OpaqueRecord>(): Column<readonly Item[]> => ({
  coerce: (value) => orEmptyArray(value) as Item[],
  copy: copyAsJson,
});

/** An index key computed from other columns. It is never null, because an index leaves out such rows. */
export const derivedKey = (derive: (row: Fields) => number): Column<number> => ({ coerce: (_, row) => derive(row) });
