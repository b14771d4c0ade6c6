import type { Column, Fields } from "./columns";
import type { TableName } from "./TableName";

type Columns = Readonly<Record<string, Column<unknown, unknown>>>;

export interface Identified {
  readonly id: string;
}

/** A stored row: it has every column. Rows are frozen, and a change makes a new one. */
export type RowOf<Definition> = Identified & {
  readonly [Name in keyof Definition]: Definition[Name] extends Column<infer Value, infer _Input> ? Value : never;
};

/** What the service sends and a repository takes. A column that it does not carry keeps its stored value. */
export type PatchOf<Definition> = { id: string } & {
  -readonly [Name in keyof Definition]?: Definition[Name] extends Column<infer _Value, infer Input>
    ? Input | null
    : never;
};

/** The definition of one table. */
export interface Model<Row extends Identified = Identified> {
  readonly table: TableName;
  readonly columns: Columns;
  readonly indexes: readonly string[];
  /** Every column, unset. Rows begin as copies of it: grown field by field, the engine keeps each as a slow hash table. */
  readonly blank: Fields;
  /** The row as it would be stored. Throws for a source without an id, or with a value that JSON cannot hold. */
  toRow<Source extends Identified>(source: Source): Row;
  /** A stored row as the current definition sees it: no foreign fields, no missing columns. */
  fromStore(stored: Identified): Row;
}

export function defineModel<Row extends Identified>(
  table: TableName,
  columns: Columns,
  indexes: readonly string[] = [],
): Model<Row> {
  const entries = Object.entries(columns);
  const blank = Object.fromEntries(["id", ...Object.keys(columns)].map((name) => [name, undefined]));
  // Repositories coerce a row to learn whether it is sound, and the gate need not do it again.
  const coerced = new WeakSet<Identified>();

  function build(source: Identified, isEntering: boolean): Row {
    const fields = source as Identified & Fields;
    const row: Record<string, unknown> = { ...blank, id: source.id };
    for (const [name, column] of entries) {
      row[name] = column.coerce(isEntering && column.copy ? column.copy(fields[name]) : fields[name], fields);
    }
    return Object.freeze(row) as Row;
  }

  return {
    table,
    columns,
    indexes,
    blank,
    fromStore: (stored) => build(stored, false),
    toRow(source) {
      if (coerced.has(source)) return source as Identified as Row;
      if (typeof source.id !== "string") throw new TypeError(`A row of ${table} needs a text as its id`);
      const row = build(source, true);
      coerced.add(row);
      return row;
    },
  };
}
