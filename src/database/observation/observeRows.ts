import { database } from "@/database/database";
import type { Identified, Model } from "@/database/schema/Model";
import { HeldRows, type Revision } from "./HeldRows";
import type { Observation } from "./Observation";

interface RowQuery<Row> {
  /** Reads at least the matching rows, using an index if there is one. */
  read(): Promise<readonly Row[]>;
  belongs(row: Row): boolean;
  compare?(one: Row, other: Row): number;
}

class QueriedRows<Row extends Identified> extends HeldRows<Row> {
  constructor(
    model: Model<Row>,
    private readonly query: RowQuery<Row>,
  ) {
    super(model);
  }

  protected async load(): Promise<Revision<Row>> {
    const rows = await this.query.read();
    return () => rows.filter((row) => this.belongs(row));
  }

  protected belongs(row: Row): boolean {
    return this.query.belongs(row);
  }

  protected compare(one: Row, other: Row): number {
    return this.query.compare?.(one, other) ?? 0;
  }
}

export const observeRows = <Row extends Identified>(
  model: Model<Row>,
  query: RowQuery<Row>,
): Observation<readonly Row[]> => new QueriedRows(model, query);

/** The rows in which the column, which must be `id` or indexed, has that value. */
export const observeRowsBy = <Row extends Identified>(model: Model<Row>, column: keyof Row & string, value: string) =>
  observeRows(model, {
    read: () => database.table(model).where(column).equals(value).toArray(),
    belongs: (row) => row[column] === value,
  });
