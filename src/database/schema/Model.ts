import type { Column, Fields } from "./columns";
import type { TableName } from "./TableName";

type Columns = Readonly<Record<string, Column<unknown, unknown>>>;

export interface Identified {
  readonly id: string;
}

/** A stored row, which has every column. Rows are frozen: to change one, make a new object. */
export type RowOf<Definition> = Identified & {
  readonly [Name in keyof Definition]: Definition[Name] extends Column<infer Value, infer _Input> ? Value : never;
};

/** A record of the service, as repositories accept it. Columns that it lacks keep their stored values. */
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
  /**
   * All columns, undefined. Rows are copied from it, because an object that grows field by field becomes a slow hash
   * table.
   */
  readonly blank: Fields;
  /** Returns the row as it would be stored. Throws without an id, or for a value that JSON cannot represent. */
  toRow<Source extends Identified>(source: Source): Row;
  /** Adapts a stored row to the present columns: removes unknown fields and adds missing columns. */
  fromStore(stored: Identified): Row;
}

export function defineModel<Row extends Identified>(
  table: TableName,
  columns: Columns,
  indexes: readonly string[] = [],
): Model<Row> {
  const entries = Object.entries(columns);
  const blank = Object.fromEntries(["id", ...Object.keys(columns)].map((name) => [name, undefined]));
  // Repositories coerce rows to find malformed ones. Remembered, so that the gate does not do it again.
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
