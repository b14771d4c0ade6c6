import { canUseSandbox, findChromium } from "@local/host/findChromium";
import { type Browser, chromium } from "playwright-core";

/** Unless it is told otherwise, the test driver switches the sandbox off for every user. */
export const getBrowserOptions = () => ({ executablePath: findChromium(), chromiumSandbox: canUseSandbox() });

/** A plain headless browser, for tests that need a page but no main process. */
export const launchBrowser = (): Promise<Browser> =>
  chromium.launch({ ...getBrowserOptions(), args: ["--allow-file-access-from-files"] });
