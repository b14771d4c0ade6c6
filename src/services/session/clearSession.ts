import { endSession } from "@/database/session/session";
import { createPort } from "@/foundation/createPort";
import { logFailure } from "@/foundation/logFailure";
import { resetSessionGlobals } from "@/foundation/sessionGlobals";
import { clearStorageOnLogout } from "@/foundation/storage/clearStorageOnLogout";
import { abortAllRequests } from "@/services/http/sendRequest";
import { logoutSocket } from "@/services/socket/socketClient";

/** The `clear` functions of all features. */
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
 * Erases all data of the user. Nobody counts as signed in from the moment of the call; it resolves when the database is
 * empty too. It never rejects: rows that could not be erased are erased at the next sign-in or start.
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
