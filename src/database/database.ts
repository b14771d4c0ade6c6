import { SessionEndedError } from "@/foundation/SessionEndedError";
import { isInsideWrite, tableOf, transact } from "./gate/store";
import { WriteQueue } from "./gate/WriteQueue";
import { SESSION_ROW_ID, SessionModel } from "./records/StoredSession";
import { databaseSchema } from "./schema/databaseSchema";
import type { Model } from "./schema/Model";
import { getSessionNumber } from "./session/sessionNumber";

const writeInSession = <Result>(models: readonly Model[], work: () => Promise<Result>, sessionNumber: number) =>
  transact("rw", [...models, SessionModel], async () => {
    // The row decides, since a flag in memory would not stop the other windows.
    const session = await tableOf(SessionModel).get(SESSION_ROW_ID);
    if (session && (session.is_ended || session.number !== sessionNumber)) throw new SessionEndedError();
    return work();
  });

/** Inside a write the change joins that one: in the queue the two would wait for each other. */
const addToQueue: WriteQueue["add"] = (store, change, sessionNumber) =>
  isInsideWrite() ? store([change]) : queue.add(store, change, sessionNumber);

// A portion spans all tables, because it takes in changes that come while it runs.
const queue = new WriteQueue({
  portion: (work, sessionNumber) => writeInSession(databaseSchema.models, work, sessionNumber),
  // A transaction is lost after a hundred waits in a row for anything but the database. A nested one counts anew.
  batch: (work) => transact("rw", databaseSchema.models, work),
});

/**
 * The one store of all windows. Repositories write it, observations read it.
 *
 * The user comes first: `write` is for what they do, and waits for one portion of other changes at most. What was
 * pushed or fetched goes through `writeAfterUser`. A repository's operations serve both, since they call `write`:
 *
 *     await repository.recallMessage(groupId, 7);                             // the user has recalled it
 *     await database.writeAfterUser(() => repository.recallMessage(groupId, 7)); // the service tells of it
 */
export const database = {
  table: tableOf,

  /** Several reads that see the same moment. */
  read: <Result>(models: readonly Model[], work: () => Promise<Result>): Promise<Result> => transact("r", models, work),

  /**
   * One transaction: it applies wholly or not at all, and when it resolves it is on disk and this window's observers
   * have been told. Await nothing but the database inside it, or its first half is stored without the second. Inside
   * another write it is a part of that one.
   *
   * Work that takes several writes passes the number of the session in which it began.
   */
  write: <Result>(
    models: readonly Model[],
    work: () => Promise<Result>,
    sessionNumber = getSessionNumber(),
  ): Promise<Result> => (isInsideWrite() ? work() : queue.giveWayTo(writeInSession(models, work, sessionNumber))),

  /**
   * A write that gives way to the user's. It keeps its order among its like, and shares a transaction with those that
   * have piled up around it. It promises what `write` does, and asks three things of `work`:
   *
   * - It is short. A long list goes through `storeFetched`.
   * - It can be repeated: when a neighbour fails, it is undone and run again. Notify and request afterwards.
   * - It looks for itself whether it is out of date, since the user's later writes may have gone before it.
   */
  writeAfterUser: <Result>(work: () => Promise<Result>, sessionNumber = getSessionNumber()): Promise<Result> =>
    addToQueue(() => work(), undefined, sessionNumber),

  /**
   * `writeAfterUser` for a kind of change that comes in bursts. Returns the function that takes one change. Those that
   * wait next to each other reach `store` as one list, in their order, and each of their callers gets its result.
   */
  batchAfterUser:
    <Change, Result>(store: (changes: Change[]) => Promise<Result>) =>
    (change: Change): Promise<Result> =>
      addToQueue(store, change, getSessionNumber()),

  /** Resolves when no write of the user's own is pending, whether they worked or not. */
  ownWritesDone: (): Promise<void> => queue.ownWritesDone(),
};
