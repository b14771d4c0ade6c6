import { type ChangedRows, onTableChange, type TableChange } from "@/database/gate/changes";
import type { Identified, Model } from "@/database/schema/Model";
import { databaseClearSignals, stopObservers$ } from "@/database/signals";
import { logFailure } from "@/foundation/logFailure";
import { isDeepEqual } from "./isDeepEqual";
import { Observation } from "./Observation";
import { repeatRead } from "./repeatRead";

/** Returns the new rows, given the present ones. It is called right before the result is published. */
export type Revision<Row> = (held: readonly Row[]) => readonly Row[];

const byId = (one: Identified, other: Identified) => (one.id < other.id ? -1 : Number(one.id > other.id));

/**
 * Rows that are read once and then patched with the changes of each write, so that a write causes no further read.
 * An unchanged row stays the same object, and an unchanged list the same list.
 */
export abstract class HeldRows<Row extends Identified> extends Observation<readonly Row[]> {
  private reads = Promise.resolve(true);
  /** Changes written while a read is under way. They are applied to its result. */
  private late: ChangedRows<Row>[] | undefined;
  /** Replaced whenever the observation stops or starts, so that results of earlier reads are dropped. */
  private run: object | undefined;

  constructor(private readonly model: Model<Row>) {
    super();
  }

  /** Reads all rows for which `belongs` is true. */
  protected abstract load(): Promise<Revision<Row>>;
  protected abstract belongs(row: Row): boolean;
  /** Rows that compare equal are sorted by id. */
  protected abstract compare(one: Row, other: Row): number;

  /** Lets a subclass drop rows after a write has added some. */
  protected limit(rows: readonly Row[]): readonly Row[] {
    return rows;
  }

  /** Lets a subclass reset its own state when all rows are dropped. */
  protected forget(): void {}

  protected begin(): () => void {
    const follow = () => {
      this.forget();
      this.run = {};
      void this.reload();
    };
    const stop = () => {
      this.run = undefined;
    };
    const ends = [
      stop,
      onTableChange(this.model, (change) => this.take(change)),
      stopObservers$.subscribe(stop),
      databaseClearSignals.clearCompleted$.subscribe(() => {
        follow();
        this.publish([]);
      }),
    ];
    follow();
    return () => {
      for (const end of ends) end();
    };
  }

  /** Repeats the read until it succeeds or the observation stops. */
  protected reload(): Promise<void> {
    const { run } = this;
    return repeatRead(async () => run !== this.run || this.read(() => this.load()));
  }

  /** Runs reads one after the other. Returns false after a failure, which leaves the present value as it is. */
  protected read(work: () => Promise<Revision<Row> | undefined>): Promise<boolean> {
    const { run } = this;
    this.reads = this.reads.then(async () => {
      if (!run || run !== this.run) return true;
      const late: ChangedRows<Row>[] = [];
      this.late = late;
      const revise = await work().catch((error) => {
        logFailure("observeRows", error, this.model.table);
        return null;
      });
      this.late = undefined;
      if (run !== this.run) return true;

      const held = this.get();
      const rows = revise ? this.keepUnchanged(held ?? [], revise(held ?? [])) : held;
      if (rows) this.publish(late.reduce((patched, changed) => this.patch(patched, changed), rows));
      return revise !== null;
    });
    return this.reads;
  }

  private take(change: TableChange<Row>): void {
    if (!this.run) return;
    const held = this.get();
    if (change === "all") void this.reload();
    else if (this.late) this.late.push(change);
    // Without rows, the first read has not begun yet and will include this write.
    else if (held) this.publish(this.patch(held, change));
  }

  private sort(rows: Row[]): Row[] {
    return rows.sort((one, other) => this.compare(one, other) || byId(one, other));
  }

  private keepUnchanged(held: readonly Row[], read: readonly Row[]): readonly Row[] {
    const known = new Map(held.map((row) => [row.id, row]));
    const rows = this.sort(
      read.map((row) => {
        const old = known.get(row.id);
        return old && isDeepEqual(old, row) ? old : row;
      }),
    );
    return rows.length === held.length && rows.every((row, index) => row === held[index]) ? held : rows;
  }

  private patch(held: readonly Row[], changed: ChangedRows<Row>): readonly Row[] {
    const fresh = new Map<string, Row>();
    for (const row of changed.values()) if (row && this.belongs(row)) fresh.set(row.id, row);

    const kept = held.filter(
      (row) => !changed.has(row.id) || (isDeepEqual(row, fresh.get(row.id)) && fresh.delete(row.id)),
    );
    if (kept.length === held.length && fresh.size === 0) return held;
    // Cheap, because only the end of the list is out of order, which the engine's sort merges in one pass.
    return this.limit(this.sort([...kept, ...fresh.values()]));
  }
}
