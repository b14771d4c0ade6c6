/**
 * The order of this window's writes. Storage runs transactions strictly as they were begun, so whatever is to give way
 * to the user has to wait here instead. What has piled up meanwhile shares one wait for the disk (group commit).
 */

/** Changes of one kind that are stored at a time. They cannot be interrupted, so the user may have to wait for them. */
const MOST_CHANGES_AT_ONCE = 100;
/** A portion takes no further changes after so many milliseconds: nothing of it is shown or read before its end. */
const PORTION_TIME = 30;

type Store = (changes: never[]) => Promise<unknown>;

interface Waiting {
  readonly store: Store;
  readonly change: unknown;
  readonly sessionNumber: number;
  resolve(result: unknown): void;
  reject(error: unknown): void;
}

/** Neighbours in the queue that one call of their `store` takes. */
type Batch = readonly [Waiting, ...Waiting[]];

interface Transactions {
  /** Begins the transaction of one portion. */
  portion(work: () => Promise<void>, sessionNumber: number): Promise<void>;
  /** Runs one batch inside it. */
  batch(work: () => Promise<unknown>): Promise<unknown>;
}

export class WriteQueue {
  private readonly ownWrites = new Set<Promise<unknown>>();
  private readonly waiting: Waiting[] = [];
  private isDraining = false;

  constructor(private readonly transactions: Transactions) {}

  /** No further portion begins until this write has ended. */
  giveWayTo<Result>(write: Promise<Result>): Promise<Result> {
    const leave = () => this.ownWrites.delete(ended);
    const ended: Promise<unknown> = write.then(leave, leave);
    this.ownWrites.add(ended);
    return write;
  }

  async ownWritesDone(): Promise<void> {
    while (this.ownWrites.size > 0) await Promise.all(this.ownWrites);
  }

  add<Change, Result>(store: (changes: Change[]) => Promise<Result>, change: Change, sessionNumber: number) {
    return new Promise<Result>((resolve, reject) => {
      this.waiting.push({ store, change, sessionNumber, resolve, reject });
      if (!this.isDraining) void this.drain();
    });
  }

  private async drain(): Promise<void> {
    this.isDraining = true;
    // After a failure the changes of that portion go singly, so that only the one at fault is lost.
    let suspects = 0;
    while (this.waiting.length > 0) {
      await this.ownWritesDone();
      if (suspects === 0) suspects = await this.writePortion(Infinity);
      else suspects += (await this.writePortion(1)) - 1;
    }
    this.isDraining = false;
  }

  /** Answers how many changes it has put back because they failed together. */
  private async writePortion(mostChanges: number): Promise<number> {
    const [first] = this.waiting;
    if (!first) return 0;
    const { sessionNumber } = first;
    const taken: Waiting[] = [];
    const results: unknown[] = [];

    try {
      await this.transactions.portion(async () => {
        const end = performance.now() + PORTION_TIME;
        do {
          const batch = this.takeBatch(sessionNumber, Math.min(mostChanges - taken.length, MOST_CHANGES_AT_ONCE));
          if (!batch) return;
          taken.push(...batch);
          const result = await this.transactions.batch(() =>
            batch[0].store(batch.map(({ change }) => change as never)),
          );
          results.push(...batch.map(() => result));
        } while (this.ownWrites.size === 0 && performance.now() < end);
      }, sessionNumber);
    } catch (error) {
      if (taken.length > 1) {
        this.waiting.unshift(...taken);
        return taken.length;
      }
      // A transaction that is refused as it begins has taken nothing.
      (taken[0] ?? this.waiting.shift())?.reject(error);
      return 0;
    }
    for (const [index, { resolve }] of taken.entries()) resolve(results[index]);
    return 0;
  }

  private takeBatch(sessionNumber: number, mostChanges: number): Batch | undefined {
    const store = this.waiting[0]?.store;
    const fits = (next?: Waiting) => next && next.store === store && next.sessionNumber === sessionNumber;
    let count = 0;
    while (count < mostChanges && fits(this.waiting[count])) count++;
    const [first, ...rest] = this.waiting.splice(0, count);
    return first && [first, ...rest];
  }
}
