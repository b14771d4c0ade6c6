import { database } from "@/database/database";
import { closing$, heldWorkDone } from "@/foundation/closing";

/** The shell closes the window after this confirmation, or after two seconds without it. */
export function finishWritesAtClose(): void {
  window.desktopBridge.onClosing(async () => {
    // Ignores further keys, because nothing that is entered now would be stored in time.
    addEventListener("keydown", (event) => event.stopImmediatePropagation(), { capture: true });
    document.body.inert = true;
    closing$.next();
    await heldWorkDone();
    await database.ownWritesDone();
    window.desktopBridge.confirmClosing();
  });
}
