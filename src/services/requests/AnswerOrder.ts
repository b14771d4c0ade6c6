import { getSessionNumber } from "@/database/session/sessionNumber";

/** A read request. Its methods tell whether its answer is stale. */
export interface Read {
  /** False if the list, or the row `id`, was changed or read again since the request, or if the session has ended. */
  isLatest(id?: string): boolean;
  /** The ids of rows that were changed or read again since the request. For these, the answer is stale. */
  changedSince(): Set<string | undefined>;
  /** Notes that the answer contains this row, so that answers to earlier reads are stale for it. */
  noteRow(id: string): void;
}

/**
 * Recognises stale answers, since answers can arrive in any order. An id is that of a list or a row, and can be omitted
 * if there is only one thing to watch.
 */
export class AnswerOrder {
  private clock = 0;
  /** Needs no clearing at sign-out, because old entries do not affect newer reads. */
  private readonly changes = new Map<string | undefined, number>();

  /** Makes earlier reads of the same `listId` stale. Without a `listId`, no read makes another one stale. */
  beginRead(listId?: string): Read {
    const session = getSessionNumber();
    const sent = ++this.clock;
    if (listId) this.changes.set(listId, sent);
    const timeOf = (id?: string) => this.changes.get(id) ?? 0;
    return {
      isLatest: (id = listId) => timeOf(id) <= sent && session === getSessionNumber(),
      changedSince: () => new Set([...this.changes.keys()].filter((id) => timeOf(id) > sent)),
      noteRow: (id) => this.changes.set(id, Math.max(sent, timeOf(id))),
    };
  }

  /** Call it when the service has answered a change, before the change is stored. */
  noteChange(id?: string): void {
    this.changes.set(id, ++this.clock);
  }

  /** Repeats the request as long as the list or row is changed before the answer arrives. */
  async fetchUnchanged<Answer>(ask: () => Promise<Answer>, id?: string): Promise<Answer> {
    const read = this.beginRead();
    const answer = await ask();
    return read.changedSince().has(id) ? this.fetchUnchanged(ask, id) : answer;
  }
}
