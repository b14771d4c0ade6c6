/*
 * Measures how fast a chat opens, how smoothly it scrolls back and how much memory visited chats
 * leave behind. `withChats` starts a service with only the given chats, signs in and cleans up
 * afterwards; other measurements use it too. The measurements then call `open` and `close` in
 * turn, since a chat must be closed before the next one is opened. Long and short chats are
 * compared so that a cost that grows with the history shows up as a ratio above 1.
 */
import type { ChatPlan } from "@local/service/sample/addChat";
import { startService } from "@local/service/startService";
import type { Steering } from "@local/service/steering/createSteering";
import { chatRow } from "@tests/support/chat";
import { launchApp } from "@tests/support/launchApp";
import { readBack } from "@tests/support/readBack";
import { signIn } from "@tests/support/signIn";
import type { Page } from "playwright-core";
import { atMost, type Measurement } from "./Measurement";
import { latePercentOf } from "./measureList";
import { median } from "./median";

const LONG_CHAT = 20_000;
const SHORT_CHAT = 50;
const OPENINGS = 21;
const VISITED_CHATS = 50;

/** Runs in the page. Measures from the click until the newest row is laid out, without the wait for the next frame. */
async function timeOpening(entry: HTMLElement, newestNumber: number): Promise<number> {
  // The clock runs inside the page, so the way between the test process and the browser is not
  // counted.
  const start = performance.now();
  await new Promise<void>((resolve) => {
    new MutationObserver((_changes, observer) => {
      // The number alone identifies the row. All chats of 50 messages end with number 51, so a row
      // left from the previous chat would end the timing too early.
      if (!document.querySelector(`[data-message-number="${newestNumber}"]`)) return;
      observer.disconnect();
      resolve();
    }).observe(document, { childList: true, subtree: true });
    entry.click();
  });
  // Forces the layout of the new rows, which would otherwise happen after the measurement.
  document.body.getBoundingClientRect();
  return performance.now() - start;
}

/** `messages` is the number of messages after the first history line. */
export async function open(page: Page, name: string, messages: number): Promise<number> {
  const entry = chatRow(page, name);
  // Scrolls beforehand, so that the time of scrolling is not part of the opening.
  await entry.scrollIntoViewIfNeeded();
  // The history line has number 1, so the newest of 50 messages has number 51.
  return entry.evaluate(timeOpening, messages + 1);
}

export async function close(page: Page): Promise<void> {
  await page.getByRole("button", { name: "Close chat" }).click();
  // `open` relies on this wait, because it looks for rows by their number only.
  await page.locator("[data-message-number]").first().waitFor({ state: "detached" });
}

export async function measureHeap(page: Page): Promise<number> {
  // Such a session exists only in Chromium-based browsers.
  const session = await page.context().newCDPSession(page);
  // Several rounds, because objects released by a finaliser are only collected in a later one.
  for (let round = 0; round < 3; round++) await session.send("HeapProfiler.collectGarbage");
  const { usedSize } = await session.send("Runtime.getHeapUsage");
  await session.detach();
  // From bytes to megabytes: 52,300,000 becomes 52.3.
  return usedSize / 1e6;
}

export async function withChats<Result>(
  addChats: (steer: Steering, memberIds: string[]) => void,
  measure: (page: Page) => Promise<Result>,
): Promise<Result> {
  const service = await startService({ sampleChats: false });
  try {
    // The app is signed in as the first account; the second is the other member of the chats.
    const [reader, writer] = service.accounts;
    addChats(service.steer, [reader.id, writer.id]);
    const app = await launchApp({ service });
    try {
      await signIn(app.page, reader);
      // Without `await`, the `finally` blocks would close the app and the service while the
      // measurement is still running.
      return await measure(app.page);
    } finally {
      // The app is closed before the service it talks to. If the launch itself fails, the outer
      // block still closes the service.
      await app.close();
    }
  } finally {
    await service.close();
  }
}

/**
 * Returns the callback for `withChats`, so both chats differ in length only.
 */
const addLongAndShort = (content: ChatPlan["content"]) => (steer: Steering, memberIds: string[]) => {
  steer.addChat({ name: "Long", memberIds, content, messages: LONG_CHAT });
  steer.addChat({ name: "Short", memberIds, content, messages: SHORT_CHAT });
};

/** The median time to open each of the two chats. */
async function timeOpenings(page: Page): Promise<{ long: number; short: number }> {
  await open(page, "Long", LONG_CHAT);
  // The history is stored from the newest message on, so when a search finds the oldest text, everything is stored.
  await page.getByRole("searchbox", { name: "Enter search term" }).fill("#2 ");
  await page.getByRole("region", { name: "Search Results" }).waitFor({ timeout: 180_000 });
  await page.getByRole("button", { name: "Completed" }).click();

  const long: number[] = [];
  const short: number[] = [];
  // Every round begins and ends with the long chat open, so callers have to close it before they
  // go on.
  for (let round = 0; round < OPENINGS; round++) {
    await close(page);
    short.push(await open(page, "Short", SHORT_CHAT));
    await close(page);
    long.push(await open(page, "Long", LONG_CHAT));
  }
  return { long: median(long), short: median(short) };
}

export const measureCards: Measurement = () =>
  withChats(addLongAndShort("cards"), async (page) => {
    const { long, short } = await timeOpenings(page);
    return { "chat.cards.ratio": atMost(1.2, long / short), "chat.cards.ms": long };
  });

export const measureConversation: Measurement = () =>
  withChats(addLongAndShort("mixed"), async (page) => {
    // A locator is resolved only when it is used, so it can be created before the chat is open.
    const list = page.getByRole("region", { name: /^Messages in / });
    const { long, short } = await timeOpenings(page);
    // Opening the chat afresh makes the reading start from the newest message.
    await close(page);
    await open(page, "Long", LONG_CHAT);
    // Gives the opening time to settle, so that its work does not make frames of the scrolling
    // late.
    await page.waitForTimeout(500);
    const { frameMilliseconds, largestJump } = await list.evaluate(readBack, { until: 1, pixelsPerFrame: 250 });
    return {
      "chat.open.ratio": atMost(1.2, long / short),
      "chat.open.ms": atMost(50, long),
      "scroll.late.percent": atMost(1, latePercentOf(frameMilliseconds)),
      "scroll.jump.px": atMost(1, largestJump),
    };
  });

/** First opens as many other chats, so that the engine has compiled the code, which also needs memory. */
export const measureMemory: Measurement = () =>
  withChats(
    (steer, memberIds) => {
      const now = Date.now();
      // Creates 100 chats whose ends are a second apart. The brackets keep one name from being
      // part of another, as "Chat 1" would be of "Chat 10".
      for (let index = 0; index < 2 * VISITED_CHATS; index++)
        steer.addChat({ name: `Chat (${index})`, memberIds, messages: SHORT_CHAT, endsAt: now - index * 1000 });
    },
    async (page) => {
      async function visitFrom(first: number): Promise<number> {
        for (let index = first; index < first + VISITED_CHATS; index++) {
          await open(page, `Chat (${index})`, SHORT_CHAT);
          await close(page);
        }
        // The last chat is closed by now, so what is counted is what the visits have left behind.
        return measureHeap(page);
      }
      // Chats 0 to 49 warm up and 50 to 99 are measured, so no chat is opened twice. From 31.2 to
      // 31.5 MB, the growth is 0.3.
      const before = await visitFrom(0);
      return { "memory.growth.mb": atMost(0.5, (await visitFrom(VISITED_CHATS)) - before) };
    },
  );
