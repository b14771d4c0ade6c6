import { endSession } from "@/database/session/session";
import { createPort } from "@/foundation/createPort";
import { logFailure } from "@/foundation/logFailure";
import { resetSessionGlobals } from "@/foundation/sessionGlobals";
import { clearStorageOnLogout } from "@/foundation/storage/clearStorageOnLogout";
import { abortAllRequests } from "@/services/http/sendRequest";
import { logoutSocket } from "@/services/socket/socketClient";

/** The `clear` of every feature. */
export const featureClearingPort = createPort<readonly (() => void)[]>([]);

export function clearFeatures(): void {
  for (const clear of featureClearingPort.current) {
    try {
      clear();
    } catch (error) {
      logFailure("clearFeatures", error);
    }
  }
}

/**
 * Leaves nothing of the user. Nobody counts as signed in from the moment of the call, and it resolves when the
 * database is empty too. It never fails: rows that could not be erased go at the next sign-in or start.
 */
export async function clearSession(): Promise<void> {
  const erased = endSession().catch((error) => logFailure("clearDatabase", error));
  abortAllRequests();
  logoutSocket();
  clearStorageOnLogout();
  resetSessionGlobals();
  clearFeatures();
  await erased;
}
