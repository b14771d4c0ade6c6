import { database } from "@/database/database";
import { getSessionNumber } from "@/database/session/sessionNumber";
import { inPortions } from "@/foundation/lists";
import { ROWS_AT_ONCE } from "./putPatches";
import { storeUntilWaitedFor } from "./storeUntilWaitedFor";
import { type OptionalList, succeeds } from "./upsert";

/**
 * Hands a list from the service to one of the `createOrUpdate…` operations, portion by portion and behind the user's
 * writes. Returns the same as they do: false when storage refuses or when nothing of the list could be stored.
 */
export function storeFetched<Item>(
  items: OptionalList<Item>,
  store: (portion: readonly Item[]) => Promise<boolean>,
): Promise<boolean> {
  const sessionNumber = getSessionNumber();
  return succeeds("storeFetched", async () => {
    const portions = inPortions(items ?? [], ROWS_AT_ONCE);
    const results: boolean[] = [];
    while (results.length < portions.length) {
      const rest = portions.slice(results.length);
      results.push(...(await database.writeAfterUser(() => storeUntilWaitedFor(rest, store), sessionNumber)));
    }
    return portions.length === 0 || results.includes(true);
  });
}
