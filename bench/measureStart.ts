import { readdirSync, readFileSync } from "node:fs";
import { join, parse } from "node:path";
import { gzipSync } from "node:zlib";
import { sampleMessage } from "@tests/support/sampleRows";
import type { Page } from "playwright-core";
import { MessageModel } from "@/database/records/Message";
import { StorageKey } from "@/foundation/storage/StorageKey";
import { atMost, type Measurement } from "./Measurement";
import { median } from "./median";
import { type SignedInApp, withSignedInApp } from "./withSignedInApp";

/** The start is done when the chat list shows a row, or the picture for an empty list. */
const FIRST_SCREEN = '[aria-busy="false"] :is([role="option"], svg)';
const GROUPS = 2_000;
const MESSAGES_PER_GROUP = 50;
const ROUNDS = 21;

const markFirstScreen = (page: Page) =>
  page.addInitScript((selector) => {
    new MutationObserver((_changes, observer) => {
      if (!document.querySelector(selector)) return;
      performance.mark("first-screen");
      observer.disconnect();
    }).observe(document, { childList: true, subtree: true });
  }, FIRST_SCREEN);

/** Reloads the page, because Playwright connects too late to measure the first load. */
async function timeStart(page: Page): Promise<{ origin: number; milliseconds: number }> {
  await page.reload();
  await page.waitForFunction(() => performance.getEntriesByName("first-screen").length > 0);
  return page.evaluate(async () => {
    // Work after the first screen must be done before the next round. With a timeout, because an inactive page may get
    // no idle callback.
    await new Promise((resolve) => setTimeout(() => requestIdleCallback(resolve, { timeout: 1000 }), 400));
    const milliseconds = performance.getEntriesByName("first-screen")[0]?.startTime ?? Number.NaN;
    return { origin: performance.timeOrigin, milliseconds };
  });
}

/** Writes directly into the database, because the app would fetch a chat's messages only when it is opened. */
const storeMessages = ({ page, groupIds }: SignedInApp) =>
  page.evaluate(
    async ({ groupIds, table, sample, count }) => {
      const [{ name = "" } = {}] = await indexedDB.databases();
      const opening = indexedDB.open(name);
      await new Promise((resolve) => opening.addEventListener("success", resolve));
      const writing = opening.result.transaction(table, "readwrite");
      for (const group_id of groupIds) {
        for (let message_id = 1; message_id <= count; message_id++) {
          writing.objectStore(table).put({ ...sample, id: `${group_id}/${message_id}`, group_id, message_id });
        }
      }
      await new Promise((resolve, reject) => Object.assign(writing, { oncomplete: resolve, onabort: reject }));
      opening.result.close();
    },
    {
      groupIds,
      table: MessageModel.table,
      sample: { ...MessageModel.toRow(sampleMessage("", 1)) } as object,
      count: MESSAGES_PER_GROUP,
    },
  );

/** The languages that have a table of texts. */
export const START_LANGUAGES = readdirSync(join(import.meta.dirname, "../src/locales/tables")).map(
  (file) => parse(file).name,
);

/** Returns the code files that a start loads until the chat list is shown, for each of the languages. */
export const listStartFiles = (): Promise<URL[][]> =>
  withSignedInApp(20, async ({ page }) => {
    const requests: { url: string; at: number }[] = [];
    const session = await page.context().newCDPSession(page);
    session.on("Network.requestWillBeSent", ({ request, wallTime }) => {
      requests.push({ url: request.url, at: wallTime * 1000 });
    });
    await markFirstScreen(page);
    await session.send("Network.enable");

    const starts: URL[][] = [];
    for (const value of START_LANGUAGES) {
      // Stored as a choice that has not been sent yet, so that the profile's language does not replace it.
      const keys = [StorageKey.KEMA_LANGUAGE, StorageKey.UNSENT_LANGUAGE];
      await page.addInitScript(
        ({ keys, value }) => {
          for (const key of keys) localStorage.setItem(key, JSON.stringify({ value }));
        },
        { keys, value },
      );
      const { origin, milliseconds } = await timeStart(page);
      const isEarly = (at: number) => at >= origin && at <= origin + milliseconds;
      const files = requests.filter(({ url, at }) => isEarly(at) && /^file:.*\.(js|css)$/.test(url));
      starts.push([...new Set(files.map(({ url }) => url))].map((url) => new URL(url)));
    }
    return starts;
  });

export const compressedKilobytes = (files: readonly URL[]): number =>
  files.reduce((sum, file) => sum + gzipSync(readFileSync(file)).length, 0) / 1000;

/** The time from the page's start to the chat list, with 2,000 groups and 100,000 messages compared with none. */
export const measureStart: Measurement = async () => ({
  "start.code.kb": atMost(250, Math.max(...(await listStartFiles()).map(compressedKilobytes))),
  ...(await withSignedInApp(GROUPS, (full) =>
    withSignedInApp(0, async (empty) => {
      await storeMessages(full);
      await Promise.all([markFirstScreen(full.page), markFirstScreen(empty.page)]);
      const times: number[] = [];
      const ratios: number[] = [];
      // Measured alternately, so that other load of the machine affects both.
      for (let round = 0; round < ROUNDS; round++) {
        const { milliseconds } = await timeStart(full.page);
        times.push(milliseconds);
        ratios.push(milliseconds / (await timeStart(empty.page)).milliseconds);
      }
      return { "start.ms": median(times), "start.ratio": atMost(1.25, median(ratios)) };
    }),
  )),
});
