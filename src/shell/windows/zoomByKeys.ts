/** Larger and smaller text by keys. In other programs these keys belong to a menu, which the installed app lacks. */
import { readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { app, BrowserWindow, type WebContents } from "electron";

/** From 58 to 249 percent; one step is about a tenth. */
const SMALLEST = -3;
const LARGEST = 5;
const STEP = 0.5;

/** Electron remembers a level by the page's path, which an AppImage changes at every start. */
const getFile = () => join(app.getPath("userData"), "zoom-level");

function readLevel(): number {
  try {
    return Number(readFileSync(getFile(), "utf8")) || 0;
  } catch {
    return 0;
  }
}

function keepLevel(level: number): void {
  try {
    writeFileSync(getFile(), String(level));
  } catch (error) {
    console.error(`[shell] The size of the text was not kept: ${error}`);
  }
}

function findLevel(key: string, present: number): number | undefined {
  if (key === "0") return 0;
  if (key === "+" || key === "=") return Math.min(present + STEP, LARGEST);
  if (key === "-") return Math.max(present - STEP, SMALLEST);
  return undefined;
}

/** One size for all windows. */
export function zoomByKeys(contents: WebContents, system: NodeJS.Platform): void {
  contents.on("did-navigate", () => {
    contents.zoomLevel = readLevel();
  });
  contents.on("before-input-event", (event, { type, key, control, meta, alt }) => {
    if (type !== "keyDown" || alt || !(system === "darwin" ? meta : control)) return;
    const level = findLevel(key, contents.zoomLevel);
    if (level === undefined) return;
    event.preventDefault();
    for (const { webContents } of BrowserWindow.getAllWindows()) webContents.zoomLevel = level;
    keepLevel(level);
  });
}
