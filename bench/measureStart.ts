import { readFileSync } from "node:fs";
import { gzipSync } from "node:zlib";
import { startService } from "@local/service/startService";
import { launchApp } from "@tests/support/launchApp";
import type { Page } from "playwright-core";

/** The start is over when the page holds such an element. */
const FIRST_SCREEN = "main h1";

interface Start {
  milliseconds: number;
  codeFiles: string[];
}

/** Loads the page anew, since the test driver joins too late to see its first load. */
async function watchStart(page: Page): Promise<Start> {
  const requests: { url: string; at: number }[] = [];
  await page.waitForSelector("main");
  const session = await page.context().newCDPSession(page);
  session.on("Network.requestWillBeSent", ({ request, wallTime }) => {
    requests.push({ url: request.url, at: wallTime * 1000 });
  });
  await session.send("Network.enable");
  await page.addInitScript((selector) => {
    new MutationObserver((_changes, observer) => {
      if (!document.querySelector(selector)) return;
      performance.mark("first-screen");
      observer.disconnect();
    }).observe(document, { childList: true, subtree: true });
  }, FIRST_SCREEN);
  await page.reload();
  await page.waitForFunction(() => performance.getEntriesByName("first-screen").length > 0);

  const { origin, milliseconds } = await page.evaluate(() => ({
    origin: performance.timeOrigin,
    milliseconds: performance.getEntriesByName("first-screen")[0]?.startTime ?? Number.NaN,
  }));
  const earlyCode = requests.filter(({ url, at }) => at <= origin + milliseconds && /^file:.*\.(js|css)$/.test(url));
  return { milliseconds, codeFiles: [...new Set(earlyCode.map(({ url }) => url))] };
}

/** From the page's start to its first screen: the time, and the compressed code that it took. */
export async function measureStart(): Promise<{ "start.ms": number; "start.code.kb": number }> {
  const service = await startService();
  try {
    const app = await launchApp({ service });
    const { milliseconds, codeFiles } = await watchStart(app.page).finally(() => app.close());
    const bytes = codeFiles.reduce((sum, url) => sum + gzipSync(readFileSync(new URL(url))).length, 0);
    return { "start.ms": milliseconds, "start.code.kb": bytes / 1000 };
  } finally {
    await service.close();
  }
}
