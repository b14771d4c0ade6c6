/** Notifies observers in all windows of the rows that each finished write has changed. */
import type { Identified, Model } from "@/database/schema/Model";
import type { TableName } from "@/database/schema/TableName";
import { EventEmitter } from "@/foundation/events/EventEmitter";
import { logFailure } from "@/foundation/logFailure";

/** By id; null for a row that was removed. */
export type ChangedRows<Row = Identified> = ReadonlyMap<string, Row | null>;

/** "all" means too many rows to list, so the observer has to read again. */
export type TableChange<Row = Identified> = ChangedRows<Row> | "all";
type Change = ReadonlyMap<TableName, TableChange>;

/** Other windows get ids only and read the rows themselves, so that none of them ends up with an outdated row. */
type ChangeNotice = [table: TableName, ids: string[] | "all"][];

const MOST_IDS_IN_A_NOTICE = 500;

const changes = new EventEmitter<Record<TableName, TableChange>>();

const channel = new BroadcastChannel("quillet-database");
// In Node, an open channel would keep the process running.
if ("unref" in channel && typeof channel.unref === "function") channel.unref();

export const onTableChange = <Row extends Identified>(
  model: Model<Row>,
  listener: (change: TableChange<Row>) => void,
): (() => void) => changes.on(model.table, (change) => listener(change as TableChange<Row>));

export function reportChange(change: Change): void {
  const notice: ChangeNotice = [...change].map(([table, rows]) => [
    table,
    rows === "all" || rows.size > MOST_IDS_IN_A_NOTICE ? "all" : [...rows.keys()],
  ]);
  channel.postMessage(notice);
  for (const [table, rows] of change) changes.emit(table, rows);
}

export function hearOtherWindows(readRows: (table: TableName, ids: string[]) => Promise<(Identified | undefined)[]>) {
  async function takeOver(table: TableName, ids: string[] | "all") {
    if (ids === "all") return changes.emit(table, "all");
    const rows = await readRows(table, ids);
    changes.emit(table, new Map(ids.map((id, index) => [id, rows[index] ?? null])));
  }

  channel.onmessage = ({ data }: MessageEvent<ChangeNotice>) => {
    for (const [table, ids] of data) {
      takeOver(table, ids).catch((error) => {
        logFailure("takeOver", error, table);
        changes.emit(table, "all");
      });
    }
  };
}
