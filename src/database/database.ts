import { SessionEndedError } from "@/foundation/SessionEndedError";
import { isInsideWrite, tableOf, transact } from "./gate/store";
import { WriteQueue } from "./gate/WriteQueue";
import { SESSION_ROW_ID, SessionModel } from "./records/StoredSession";
import { databaseSchema } from "./schema/databaseSchema";
import type { Model } from "./schema/Model";
import { getSessionNumber } from "./session/sessionNumber";

const writeInSession = <Result>(models: readonly Model[], work: () => Promise<Result>, sessionNumber: number) =>
  transact("rw", [...models, SessionModel], async () => {
    // The session row is checked, because a flag in memory would not stop the other windows.
    const session = await tableOf(SessionModel).get(SESSION_ROW_ID);
    if (session && (session.is_ended || session.number !== sessionNumber)) throw new SessionEndedError();
    return work();
  });

/** Inside a write, the change becomes part of it. In the queue, it would wait for that write and cause a deadlock. */
const addToQueue: WriteQueue["add"] = (store, change, sessionNumber) =>
  isInsideWrite() ? store([change]) : queue.add(store, change, sessionNumber);

// The transaction covers all tables, because changes can join it while it runs.
const queue = new WriteQueue({
  portion: (work, sessionNumber) => writeInSession(databaseSchema.models, work, sessionNumber),
  // Dexie loses a transaction after a hundred awaits in a row that are not for the database. A nested one starts at 0.
  batch: (work) => transact("rw", databaseSchema.models, work),
});

/**
 * The database, which all windows share. Repositories write it, observations read it.
 *
 * The user's own actions come first: they use `write`, which waits for at most one portion of other changes. Pushed and
 * fetched data use `writeAfterUser`. The operations of repositories work with both, since they call `write` themselves:
 *
 *     await recallMessage(groupId, 7);                                // the user has recalled it
 *     await database.writeAfterUser(() => recallMessage(groupId, 7)); // the service tells of it
 */
export const database = {
  table: tableOf,

  /** Several reads in one transaction, so that they see the same state. */
  read: <Result>(models: readonly Model[], work: () => Promise<Result>): Promise<Result> => transact("r", models, work),

  /**
   * One transaction, which is applied completely or not at all. When the promise resolves, the data is on disk and this
   * window's observers have been notified. Await nothing but the database in `work`, or the transaction is committed
   * half way. Inside another write, it becomes part of that one.
   *
   * An operation with several writes passes the number of the session in which it began.
   */
  write: <Result>(
    models: readonly Model[],
    work: () => Promise<Result>,
    sessionNumber = getSessionNumber(),
  ): Promise<Result> => (isInsideWrite() ? work() : queue.giveWayTo(writeInSession(models, work, sessionNumber))),

  /**
   * A write that lets the user's own writes go first. These writes keep their order among themselves, and share a
   * transaction when several are waiting (group commit). It guarantees the same as `write`, and requires of `work`:
   *
   * - It is short. Use `storeFetched` for a long list.
   * - It can be repeated: if another write in the transaction fails, it is undone and run again. So send notifications
   *   and requests afterwards.
   * - It checks whether its data is stale, since later writes of the user may have been done before it.
   */
  writeAfterUser: <Result>(work: () => Promise<Result>, sessionNumber = getSessionNumber()): Promise<Result> =>
    addToQueue(() => work(), undefined, sessionNumber),

  /**
   * `writeAfterUser` for changes that come in bursts. Returns the function that takes one change. Changes that wait
   * next to each other are passed to `store` as one list, in their order, and each caller gets the result of that call.
   */
  batchAfterUser:
    <Change, Result>(store: (changes: Change[]) => Promise<Result>) =>
    (change: Change): Promise<Result> =>
      addToQueue(store, change, getSessionNumber()),

  /** Resolves when none of the user's own writes is pending, whether they succeeded or not. */
  ownWritesDone: (): Promise<void> => queue.ownWritesDone(),
};
