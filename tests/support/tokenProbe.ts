/** Bundled into a window by the shell's test, to store and read tokens with the app's own code and the profile's key. */
import { openDatabase } from "@/database/session/openDatabase";
import { beginSession } from "@/database/session/session";
import { setSealingKey } from "@/foundation/storage/sealing";
import * as session from "@/foundation/storage/session";

export async function openSession() {
  setSealingKey((await window.desktopBridge.getStartRecord()).sessionKey);
  await openDatabase();
  return { ...session, beginSession };
}
