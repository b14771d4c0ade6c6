import { database } from "@/database/database";
import { closing$, heldWorkDone } from "@/foundation/closing";

/** The shell closes the window when it has the confirmation, or after two seconds without it. */
export function finishWritesAtClose(): void {
  window.desktopBridge.onClosing(async () => {
    // Whatever was entered from now on would leave its field and not be waited for.
    addEventListener("keydown", (event) => event.stopImmediatePropagation(), { capture: true });
    document.body.inert = true;
    closing$.next();
    await heldWorkDone();
    await database.ownWritesDone();
    window.desktopBridge.confirmClosing();
  });
}
