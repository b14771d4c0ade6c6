import { database } from "@/database/database";
import { closing$, heldWorkDone, heldWritesDone } from "@/foundation/closing";
import { delay } from "@/foundation/delay";
import { showLoading } from "@/kit/feedback/loading";

/** In milliseconds. A request may never be answered. */
const REQUEST_PATIENCE = 2000;
/** In milliseconds. Most windows have closed by then. */
const COVER_DELAY = 700;
/** In milliseconds. Shorter than the shell's patience with a page that is silent. */
const PROLONGING_INTERVAL = 500;

/** The shell closes the window after the confirmation, or when the page has been silent for two seconds. */
export function finishWritesAtClose(): void {
  const { desktopBridge } = window;
  desktopBridge.onClosing(async () => {
    desktopBridge.prolongClosing();
    setInterval(desktopBridge.prolongClosing, PROLONGING_INTERVAL);
    // Ignores further keys, because nothing that is entered now would be stored in time.
    addEventListener("keydown", (event) => event.stopImmediatePropagation(), { capture: true });
    document.body.inert = true;
    setTimeout(showLoading, COVER_DELAY);
    closing$.next();
    await Promise.race([heldWorkDone(), delay(REQUEST_PATIENCE)]);
    // An answer changes drafts, too: an edit that has arrived must not come back at the next start.
    await delay(0);
    closing$.next();
    await heldWritesDone();
    await database.ownWritesDone();
    desktopBridge.confirmClosing();
  });
}
