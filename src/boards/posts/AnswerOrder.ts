import { databaseClearSignals } from "@/database/signals";

/** A request that only reads, as it stands when its answer is stored. */
export interface Read {
  /** False once a later read of the same list has been sent. */
  isLatest(): boolean;
  /** The rows that this device has changed or read again since the read was sent. The answer is out of date on them. */
  changedSince(): Set<string>;
  /** The answer holds this row: reads that were sent before this one have nothing to add to it. */
  noteRow(id: string): void;
}

/** Answers come in any order. This tells which of them are stale. */
export class AnswerOrder {
  private clock = 0;
  private readonly latestReads = new Map<string, number>();
  private readonly changes = new Map<string, number>();

  /** `listId` names what is read: a group's list, or one row. */
  beginRead(listId: string): Read {
    const sent = ++this.clock;
    this.latestReads.set(listId, sent);
    return {
      isLatest: () => this.latestReads.get(listId) === sent,
      changedSince: () => new Set([...this.changes].flatMap(([id, time]) => (time > sent ? id : []))),
      noteRow: (id) => this.changes.set(id, Math.max(sent, this.changes.get(id) ?? 0)),
    };
  }

  /** When the service has answered a change, and before that is stored. */
  noteChange(id: string): void {
    this.changes.set(id, ++this.clock);
  }

  /** No answer that is under way counts any more. */
  voidReads(listId: string): void {
    this.latestReads.delete(listId);
  }

  clear(): void {
    this.latestReads.clear();
    this.changes.clear();
  }
}

export const postAnswers = new AnswerOrder();
export const categoryAnswers = new AnswerOrder();

// From here and not from the feature's `clear`, which would make this start code.
databaseClearSignals.clearCompleted$.subscribe(() => {
  postAnswers.clear();
  categoryAnswers.clear();
});
