import type { OpenedDatabase } from "@/database/session/openDatabase";
import { appStore } from "@/foundation/state/appStore";
import { initAuth } from "@/foundation/state/authSlice";
import { getAwaitedLoginRequest, getUid, hasToken } from "@/foundation/storage/session";
import { clearFeatures, clearSession } from "./clearSession";

/** Finds out who is signed in. Call it once the features are installed, before anything is shown. */
export async function restoreSession({ hasForgottenUser }: OpenedDatabase): Promise<void> {
  // A sign-in that still awaits approval cannot continue: the number to pick on the other device is no longer known.
  if (getAwaitedLoginRequest()) await clearSession();
  else if (hasForgottenUser) clearFeatures();
  appStore.dispatch(initAuth({ loggedIn: hasToken(), uid: getUid() }));
}
