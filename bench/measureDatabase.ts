/*
 * Measures whether reads, pushes and writes of the database slow down as it grows. Two stores of
 * different size are open at once, each in its own browser and folder, and the functions of
 * `databaseTimings` are run in their windows in turns. Writes are measured last and in the small
 * store only, because they add many thousands of rows to it.
 */
import { mkdtemp, rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { type DatabaseBrowser, openDatabaseBrowser } from "@tests/support/openDatabaseBrowser";
import type { Page } from "playwright-core";
import { compareInTurns } from "./compareInTurns";
import {
  fillStore,
  type StoreSize,
  timeFirstGroups,
  timeNewestPage,
  timePlainWrite,
  timePush,
  timeRepositoryWrite,
} from "./databaseTimings";
import { atMost, type Measurement } from "./Measurement";
import { median } from "./median";

/**
 * "long" is one of the 20 groups. The other 800 messages are spread over 19 groups, 43 each when
 * rounded up, and the surplus of 17 is cut from the last group.
 */
const SMALL: StoreSize = { groups: 20, messages: 1_000, longChat: 200 };
const LARGE: StoreSize = { groups: 2_000, messages: 100_000, longChat: 20_000 };
/**
 * Also the number of quiet openings in each round of `timeWaitForWrite`.
 */
const ROUNDS = 41;
const WRITE_ROUNDS = 9;
const WAIT_ROUNDS = 3;

interface Store {
  browser: DatabaseBrowser;
  /** A window with an open database. */
  page: Page;
}

async function withStore<Result>(size: StoreSize, work: (store: Store) => Promise<Result>): Promise<Result> {
  const folder = await mkdtemp(join(tmpdir(), "quillet-bench-"));
  const browser = await openDatabaseBrowser(folder);
  try {
    // Filling happens in a window of its own, so its garbage does not burden the window that is
    // measured.
    await inNewWindow(browser, (page) => page.evaluate(fillStore, size));
    const page = await browser.openWindow();
    await page.evaluate(() => probe.openDatabase());
    return await work({ browser, page });
  } finally {
    // The browser has to end first, because it still uses the files in the folder.
    await browser.close();
    await rm(folder, { recursive: true, force: true, maxRetries: 5 });
  }
}

/** A new window, as at a real start. A reloaded page would first have to collect the previous one's garbage. */
async function inNewWindow<Result>(browser: DatabaseBrowser, work: (page: Page) => Promise<Result>): Promise<Result> {
  const page = await browser.openWindow();
  // Waits for the closing too, even after a failure, so that it does not run into the next timing.
  return work(page).finally(() => page.close());
}

async function compare(large: Store, small: Store, time: (store: Store) => Promise<number>): Promise<number> {
  const { ratio } = await compareInTurns(
    ROUNDS,
    () => time(large),
    () => time(small),
  );
  return ratio;
}

async function compareWrites(page: Page): Promise<number> {
  const { ratio } = await compareInTurns(
    WRITE_ROUNDS,
    (round) => page.evaluate(timeRepositoryWrite, `fetched ${round}`),
    (round) => page.evaluate(timePlainWrite, `fetched ${round}`),
  );
  return ratio;
}

/** Opens the chats without a pause, which is the worst case: the next portion of the write has just begun. */
async function timeWaitForWrite(page: Page): Promise<number> {
  // Three rounds of 41 openings give 123 quiet times.
  const quiet: number[] = [];
  const busy: number[] = [];
  for (let round = 0; round < WAIT_ROUNDS; round++) {
    for (let opening = 0; opening < ROUNDS; opening++) quiet.push(await page.evaluate(timeNewestPage));
    let isWriting = true;
    // Not awaited here, so that the openings below run during the write. `finally` clears the flag
    // after a failure too, or the loop would never end.
    const writing = page.evaluate(timeRepositoryWrite, `fetched meanwhile ${round}`).finally(() => {
      isWriting = false;
    });
    while (isWriting) busy.push(await page.evaluate(timeNewestPage));
    // Passes on a failure of the write, which the loop does not notice.
    await writing;
  }
  // The extra wait: a median of 9 ms during writes and 6 ms without gives 3.
  return median(busy) - median(quiet);
}

/** The influence of the database's size: 100,000 messages and 2,000 groups compared with 1,000 and 20. */
export const measureDatabase: Measurement = () =>
  withStore(LARGE, (large) =>
    withStore(SMALL, async (small) => ({
      "database.groups.ratio": atMost(
        1.2,
        await compare(large, small, ({ browser }) => inNewWindow(browser, (page) => page.evaluate(timeFirstGroups))),
      ),
      "database.page.ratio": atMost(1.2, await compare(large, small, ({ page }) => page.evaluate(timeNewestPage))),
      "database.push.ratio": atMost(1.2, await compare(large, small, ({ page }) => page.evaluate(timePush))),
      "database.write.ratio": atMost(1.2, await compareWrites(small.page)),
      "database.write.wait.ms": await timeWaitForWrite(small.page),
    })),
  );
