import { findChromium } from "@local/host/findChromium";
import { type Browser, chromium } from "playwright-core";

/** A plain headless browser, for tests that need a page but no main process. */
export const launchBrowser = (): Promise<Browser> =>
  chromium.launch({ executablePath: findChromium(), args: ["--allow-file-access-from-files"] });
