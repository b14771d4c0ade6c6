import { type BrowserWindow, dialog } from "electron";
import { finishClosing } from "./waitForPageAtClose";

/** A page that crashes again so soon would go on crashing. */
const SHORTEST_LIFE_MILLISECONDS = 60_000;

/** A crashed page leaves its window white, and the installed app has no key that would load it again. */
export function recoverFromCrash(window: BrowserWindow): void {
  let lastCrash = Number.NEGATIVE_INFINITY;

  async function recover(): Promise<void> {
    finishClosing(window);
    if (window.isDestroyed()) return;
    const isFirst = performance.now() - lastCrash > SHORTEST_LIFE_MILLISECONDS;
    lastCrash = performance.now();
    if (isFirst) {
      window.webContents.reload();
      return;
    }
    const message = "This window has crashed twice and will be closed.";
    await dialog.showMessageBox(window, { type: "error", title: "Quillet", message });
    if (!window.isDestroyed()) window.destroy();
  }

  window.webContents.on("render-process-gone", (_event, { reason }) => {
    console.error(`[shell] A window's page is gone: ${reason}`);
    // Not within this event, in which the browser is still clearing the process away.
    setImmediate(() => void recover());
  });
}
