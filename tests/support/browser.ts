import { canUseSandbox, findChromium } from "@local/host/findChromium";
import { type Browser, chromium } from "playwright-core";

/** Switches the sandbox on if possible, because Playwright disables it by default. */
export const getBrowserOptions = () => ({ executablePath: findChromium(), chromiumSandbox: canUseSandbox() });

/** A plain headless browser, for tests that need a page but no main process. */
export const launchBrowser = (): Promise<Browser> =>
  chromium.launch({ ...getBrowserOptions(), args: ["--allow-file-access-from-files"] });
