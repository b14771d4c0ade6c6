import type { OpenedDatabase } from "@/database/session/openDatabase";
import { appStore } from "@/foundation/state/appStore";
import { initAuth } from "@/foundation/state/authSlice";
import { getAwaitedLoginRequest, getUid, hasToken } from "@/foundation/storage/session";
import { clearFeatures, clearSession } from "./clearSession";

/** Settles who is signed in when the main window starts: after the features are installed, before anything is shown. */
export async function restoreSession({ hasForgottenUser }: OpenedDatabase): Promise<void> {
  // The number that had to be picked on the other device is gone, and a restart must not count as the approval.
  if (getAwaitedLoginRequest()) await clearSession();
  else if (hasForgottenUser) clearFeatures();
  appStore.dispatch(initAuth({ loggedIn: hasToken(), uid: getUid() }));
}
