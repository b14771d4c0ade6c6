/**
 * Gives the user's own writes priority. IndexedDB runs transactions strictly in the order in which they begin, so all
 * other writes have to wait here. Those that wait together share one transaction, and one wait for the disk (group
 * commit).
 */

/** The most changes that one call of `store` gets. It cannot be interrupted, so the user may have to wait for it. */
const MOST_CHANGES_AT_ONCE = 250;
/** In milliseconds. Then a portion takes no further changes, because nothing of it can be read before its end. */
const PORTION_TIME = 30;

type Store = (changes: never[]) => Promise<unknown>;

interface Waiting {
  readonly store: Store;
  readonly change: unknown;
  readonly sessionNumber: number;
  /** The change was in a portion that failed. It is tried again alone, so that only the faulty change is lost. */
  isSuspect?: boolean;
  resolve(result: unknown): void;
  reject(error: unknown): void;
}

interface Transactions {
  /** Begins the transaction of one portion. */
  portion(work: () => Promise<void>, sessionNumber: number): Promise<void>;
  /** Runs one batch inside that transaction. */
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
    for (let next = this.waiting[0]; next; next = this.waiting[0]) {
      await this.ownWritesDone();
      await this.writePortion(next);
    }
    this.isDraining = false;
  }

  private async writePortion(first: Waiting): Promise<void> {
    const taken: Waiting[] = [];
    const results: unknown[] = [];
    try {
      await this.transactions.portion(async () => {
        const end = performance.now() + PORTION_TIME;
        do {
          const batch = this.takeBatch(first);
          const store = batch[0]?.store;
          if (!store) return;
          taken.push(...batch);
          const result = await this.transactions.batch(() => store(batch.map(({ change }) => change as never)));
          results.push(...batch.map(() => result));
        } while (this.ownWrites.size === 0 && performance.now() < end);
      }, first.sessionNumber);
    } catch (error) {
      if (taken.length > 1) return this.putBack(taken, results.length);
      // The transaction failed at its beginning, before any change was taken from the queue.
      if (taken.length === 0) this.waiting.shift();
      return first.reject(error);
    }
    for (const [index, { resolve }] of taken.entries()) resolve(results[index]);
  }

  /**
   * Takes the next changes with the same `store` from the queue, as far as they may share a transaction with `first`.
   */
  private takeBatch(first: Waiting): Waiting[] {
    const store = this.waiting[0]?.store;
    const mayShare = (next: Waiting) =>
      next === first || (!first.isSuspect && !next.isSuspect && next.sessionNumber === first.sessionNumber);
    const end = this.waiting.findIndex(
      (next, index) => index === MOST_CHANGES_AT_ONCE || next.store !== store || !mayShare(next),
    );
    return this.waiting.splice(0, end < 0 ? this.waiting.length : end);
  }

  /** Marks the batch that failed as suspect, or all batches when the commit itself failed. */
  private putBack(taken: readonly Waiting[], passedCount: number): void {
    for (const waiting of passedCount < taken.length ? taken.slice(passedCount) : taken) waiting.isSuspect = true;
    this.waiting.unshift(...taken);
  }
}
