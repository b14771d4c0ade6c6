import { database } from "@/database/database";
import { closing$, heldSavesDone, heldWorkDone, heldWritesDone } from "@/foundation/closing";
import { delay } from "@/foundation/delay";
import { showLoading } from "@/kit/feedback/loading";
import { renewing$ } from "@/services/http/renewToken";

/** In milliseconds. A request may never be answered. */
const REQUEST_PATIENCE = 2000;
/** In milliseconds. On an overloaded machine a step takes longer, and so does the whole wait. */
const STEP = 100;
/** In milliseconds. The browser lets a page that nobody sees wait no shorter than this. */
const HIDDEN_STEP = 1000;
/** In milliseconds. The shell closes the window after half a minute, and what a save gives back is stored before. */
const SAVE_PATIENCE = 25_000;
/** In milliseconds. Most windows have closed by then. */
const COVER_DELAY = 700;
/** In milliseconds. Shorter than the shell's patience with a page that is silent. */
const PROLONGING_INTERVAL = 500;

/**
 * Returns the function that waits for the requests. All its calls share one patience, which begins anew when an expired
 * token is being renewed: the day's first text still needs the new one.
 */
function createRequestWait(): () => Promise<void> {
  let patience = REQUEST_PATIENCE;
  renewing$.subscribe(() => {
    patience = REQUEST_PATIENCE;
  });
  return async () => {
    const done = heldWorkDone().then(() => true);
    while (patience > 0) {
      if (await Promise.race([done, delay(STEP)])) return;
      patience -= document.hidden ? HIDDEN_STEP : STEP;
    }
  };
}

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
    const requestsDone = createRequestWait();
    closing$.next();
    await requestsDone();
    await Promise.race([heldSavesDone(), delay(SAVE_PATIENCE)]);
    // An answer changes drafts, too: an edit that has arrived must not come back at the next start.
    await delay(0);
    closing$.next();
    await heldWritesDone();
    // A message is posted only after it has been stored.
    await requestsDone();
    await database.ownWritesDone();
    desktopBridge.confirmClosing();
  });
}
