import { appStorage } from "@/foundation/storage/appStorage";
import { getUid } from "@/foundation/storage/session";

/** For a sticky window, which shows an item of the user who is signed in now. */
export function closeWithSession(): void {
  const uid = getUid();
  const stop = appStorage.addListener(() => {
    if (getUid() === uid) return;
    stop();
    window.desktopBridge.closeWindow();
  });
}
