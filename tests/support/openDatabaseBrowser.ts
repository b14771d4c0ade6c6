import { writeFile } from "node:fs/promises";
import { join } from "node:path";
import { pathToFileURL } from "node:url";
import { chromium, type Page } from "playwright-core";
import { build } from "vite";
import { getBrowserOptions } from "./browser";
import type * as DatabaseProbe from "./databaseProbe";
import { killBrowser } from "./killBrowser";

declare global {
  /** A global variable in the windows of a `DatabaseBrowser`. */
  const probe: typeof DatabaseProbe;
}

export interface DatabaseBrowser {
  /** Opens a window with the probe loaded, but without an open database. */
  openWindow(): Promise<Page>;
  /** Kills the browser and all its processes like a crash. */
  kill(): Promise<void>;
  close(): Promise<void>;
}

let bundled: Promise<string> | undefined;

async function bundleProbe(): Promise<string> {
  const entry = join(import.meta.dirname, "databaseProbe.ts");
  const built = await build({
    configFile: false,
    logLevel: "error",
    resolve: { tsconfigPaths: true },
    define: { "process.env.NODE_ENV": '"production"' },
    build: { write: false, lib: { entry, name: "probe", formats: ["iife"] } },
  });
  return [built]
    .flat()
    .map((each) => ("output" in each ? each.output[0].code : ""))
    .join("");
}

/** Opens a browser with its profile in `folder`, so that the next one with the same folder finds the stored data. */
export async function openDatabaseBrowser(folder: string): Promise<DatabaseBrowser> {
  bundled ??= bundleProbe();
  await writeFile(join(folder, "probe.js"), await bundled);
  await writeFile(join(folder, "index.html"), '<meta charset="utf-8"><script src="probe.js"></script>');
  const profile = join(folder, "profile");
  const context = await chromium.launchPersistentContext(profile, getBrowserOptions());

  const control = await context.browser()?.newBrowserCDPSession();
  const processes = await control?.send("SystemInfo.getProcessInfo");
  const processId = processes?.processInfo.find(({ type }) => type === "browser")?.id;
  if (!processId) throw new Error("The browser names no process");

  return {
    async openWindow() {
      const page = await context.newPage();
      await page.goto(pathToFileURL(join(folder, "index.html")).href);
      return page;
    },
    async kill() {
      const closed = context.waitForEvent("close");
      killBrowser(processId, profile);
      await closed;
    },
    close: () => context.close(),
  };
}
