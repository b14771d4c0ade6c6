/**
 * The part of Electron's main-process module that `src/shell` uses, on Node and an installed Chromium.
 * `tsc -p tsconfig.host.json` names whatever the shell uses and this lacks.
 */
export { app } from "./app";
export { BrowserWindow, type BrowserWindowConstructorOptions } from "./BrowserWindow";
export { ClipboardItem } from "./ClipboardItem";
export { clipboard } from "./clipboard";
export { type IpcMainEvent, type IpcMainInvokeEvent, ipcMain } from "./ipcMain";
export { Notification } from "./Notification";
export { net } from "./net";
export { dialog, Menu, safeStorage, screen, shell } from "./systemServices";
export type { DownloadItem, Event, WebContents } from "./WebContents";
