import { logFailure } from "./logFailure";

function deleteWhere<Fields extends object>(record: Fields, isUnwanted: (value: unknown) => boolean): Fields {
  for (const key in record) {
    if (isUnwanted(record[key])) delete record[key];
  }
  return record;
}

/** Removes the fields that are null or absent from the record itself. */
export const deleteNullKeys = <Fields extends object>(record: Fields): Fields =>
  deleteWhere(record, (value) => value === null || value === undefined);

/** Removes the absent fields from the record itself. Null stays: to the service it means "clear this field". */
export const deleteAbsentKeys = <Fields extends object>(record: Fields): Fields =>
  deleteWhere(record, (value) => value === undefined);

/** Removes the named fields from the record itself. One that cannot be removed does not hold up the others. */
export function deleteKeys<Fields extends object | null | undefined>(
  record: Fields,
  names: readonly (keyof NonNullable<Fields>)[],
): Fields {
  for (const name of names) {
    if (record && !Reflect.deleteProperty(record, name)) logFailure("deleteKeys", new Error(`${String(name)} stays`));
  }
  return record;
}

/** A record of exactly these fields, the absent ones too. */
export const pickFields = <Fields extends object, Name extends keyof Fields>(
  record: Fields,
  names: readonly Name[],
): Pick<Fields, Name> => Object.fromEntries(names.map((name) => [name, record[name]])) as Pick<Fields, Name>;

/** A copy as the service would receive it: without functions and absent fields, dates as texts. */
export function deepClone<Value>(value: Value): Value {
  try {
    return JSON.parse(JSON.stringify(value));
  } catch {
    return value;
  }
}
