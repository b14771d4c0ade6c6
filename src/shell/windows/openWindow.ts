import { BrowserWindow, type BrowserWindowConstructorOptions } from "electron";
import { BRIDGE_SCRIPT, ICON, PAGE_ADDRESS } from "@/shell/applicationFiles";
import { recoverFromCrash } from "./recoverFromCrash";
import { waitForPageAtClose } from "./waitForPageAtClose";
import { zoomByKeys } from "./zoomByKeys";

/** Opens a window on the interface page, which chooses its root by the query. */
export function openWindow(options: BrowserWindowConstructorOptions, query = ""): BrowserWindow {
  const window = new BrowserWindow({
    ...options,
    icon: ICON,
    webPreferences: {
      preload: BRIDGE_SCRIPT,
      contextIsolation: true,
      sandbox: true,
      nodeIntegration: false,
      // An embedded frame's alerts would look like ours, and an endless row of them would lock the window.
      disableDialogs: true,
      // It would mark words without offering others, and fetch its dictionary from a foreign address.
      spellcheck: false,
    },
  });
  waitForPageAtClose(window);
  recoverFromCrash(window);
  zoomByKeys(window.webContents, process.platform);
  window.loadURL(PAGE_ADDRESS + query).catch((error) => console.error("[shell] The page did not load:", error));
  return window;
}
