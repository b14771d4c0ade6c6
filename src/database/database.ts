import { SessionEndedError } from "@/foundation/SessionEndedError";
import { tableOf, transact } from "./gate/store";
import { SESSION_ROW_ID, SessionModel } from "./records/StoredSession";
import type { Model } from "./schema/Model";
import { getSessionNumber } from "./session/sessionNumber";

/** The one store of all windows. Repositories write it, observations read it. */
export const database = {
  table: tableOf,

  /** Several reads that see the same moment. */
  read: <Result>(models: readonly Model[], work: () => Promise<Result>): Promise<Result> => transact("r", models, work),

  /**
   * One transaction: it applies wholly or not at all, and when it resolves it is on disk and this window's observers
   * have been told. Await nothing but the database inside it, or its first half is stored without the second.
   *
   * Work that takes several writes passes the number of the session in which it began.
   */
  write: <Result>(
    models: readonly Model[],
    work: () => Promise<Result>,
    sessionNumber = getSessionNumber(),
  ): Promise<Result> =>
    transact("rw", [...models, SessionModel], async () => {
      // The row decides, since a flag in memory would not stop the other windows.
      const session = await tableOf(SessionModel).get(SESSION_ROW_ID);
      if (session && (session.is_ended || session.number !== sessionNumber)) throw new SessionEndedError();
      return work();
    }),
};
