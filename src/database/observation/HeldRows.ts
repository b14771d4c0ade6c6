import { type ChangedRows, onTableChange, type TableChange } from "@/database/gate/changes";
import type { Identified, Model } from "@/database/schema/Model";
import { databaseClearSignals, stopObservers$ } from "@/database/signals";
import { logFailure } from "@/foundation/logFailure";
import { isDeepEqual } from "./isDeepEqual";
import { Observation } from "./Observation";
import { repeatRead } from "./repeatRead";

/** Makes the next rows from the held ones. It runs in the same turn in which they are published. */
export type Revision<Row> = (held: readonly Row[]) => readonly Row[];

const byId = (one: Identified, other: Identified) => (one.id < other.id ? -1 : Number(one.id > other.id));

/**
 * Rows that are read once and then patched with what each write changed, so that a write costs no further read.
 * An unchanged row stays the same object, and an unchanged list the same list.
 */
export abstract class HeldRows<Row extends Identified> extends Observation<readonly Row[]> {
  private reads = Promise.resolve(true);
  /** What was written while a read is under way. */
  private late: ChangedRows<Row>[] | undefined;
  /** Replaced whenever following stops, which voids the reads of the time before. */
  private run: object | undefined;

  constructor(private readonly model: Model<Row>) {
    super();
  }

  /** Reads all that belongs here. */
  protected abstract load(): Promise<Revision<Row>>;
  protected abstract belongs(row: Row): boolean;
  /** Rows of equal rank stand in the order of their ids. */
  protected abstract compare(one: Row, other: Row): number;

  /** The last word on rows that a write has changed. */
  protected limit(rows: readonly Row[]): readonly Row[] {
    return rows;
  }

  /** Forgets whatever was derived from rows that are no longer held. */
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

  /** Goes on until it has worked, or following has stopped. */
  protected reload(): Promise<void> {
    const { run } = this;
    return repeatRead(async () => run !== this.run || this.read(() => this.load()));
  }

  /** Reads run one after the other. One that fails returns false: the held rows stay, and none stays no answer. */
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
    // Without rows the first read has yet to begin, and will see this write.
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
    // The list is in order but for its end, which the engine's sort merges in one pass.
    return this.limit(this.sort([...kept, ...fresh.values()]));
  }
}
