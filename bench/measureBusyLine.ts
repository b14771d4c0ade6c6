/** The delays for the user while thousands of receipts and messages arrive. */
import { daniel, mina } from "@local/service/sample/samplePeople";
import { chatWindow, messageField, openChat } from "@tests/support/chat";
import { waitFor } from "@tests/support/waitFor";
import type { Page } from "playwright-core";
import { MessageModel } from "@/database/records/Message";
import { databaseSchema } from "@/database/schema/databaseSchema";
import { atMost, type Measurement } from "./Measurement";
import { untilIdle } from "./measureMessagePaint";
import { median } from "./median";
import { type SignedInApp, withSignedInApp } from "./withSignedInApp";

const BURST = 1_000;
const SEND_ROUNDS = 9;
const SEND_DELAY = 300;
const BURST_ROUNDS = 5;
const PATIENCE = 60_000;

/** Times since Enter, in milliseconds. */
interface SendTimes {
  drawn: number;
  stored: number;
}

interface OpenGroup extends SignedInApp {
  groupId: string;
  otherIds: string[];
}

/**
 * Runs in the page. Sets performance marks for each Enter, each request for messages, the first frame of each burst,
 * and the first drawing of a text that ends with "!". Messages to other windows show when rows have reached the disk.
 */
function watchPage(messageTable: string): void {
  addEventListener(
    "keydown",
    ({ key, timeStamp }) => key === "Enter" && performance.mark("entered", { startTime: timeStamp }),
    true,
  );
  globalThis.WebSocket = class extends WebSocket {
    constructor(...parameters: ConstructorParameters<typeof WebSocket>) {
      super(...parameters);
      this.addEventListener("message", ({ data }) => String(data).includes("First of") && performance.mark("pushed"));
    }
  };
  const { fetch } = globalThis;
  globalThis.fetch = (address, request) => {
    if (String(address).endsWith("message/list")) performance.mark("fetched");
    return fetch(address, request);
  };

  new BroadcastChannel("quillet-database").onmessage = ({ data }: MessageEvent<[table: string][]>) => {
    if (data.some(([table]) => table === messageTable)) performance.mark("written");
  };
  const drawn = new Set<string>();
  new MutationObserver(() => {
    for (const row of document.querySelectorAll("[data-message-number]")) {
      const text = /Timed \w+ \d+!/.exec(row.textContent)?.[0];
      if (text && !drawn.has(text)) performance.mark(text);
      if (text) drawn.add(text);
    }
  }).observe(document, { childList: true, characterData: true, subtree: true });
}

/**
 * Waits for a mark with that name and returns the latest one's time or, with `after`, that of the first one since then.
 */
async function timeOf(page: Page, mark: string, after?: number): Promise<number> {
  const found = await page.waitForFunction(
    ({ mark, after }) => {
      const times = performance.getEntriesByName(mark).map(({ startTime }) => startTime);
      return after === undefined ? times.at(-1) : times.find((time) => time > after);
    },
    { mark, after },
    { polling: 50, timeout: PATIENCE },
  );
  return (await found.jsonValue()) ?? Number.NaN;
}

const countMessages = (page: Page): Promise<number> =>
  page.evaluate(
    ([name, table]) =>
      new Promise((resolve) => {
        const opening = indexedDB.open(name);
        opening.onsuccess = () => {
          const counting = opening.result.transaction(table).objectStore(table).count();
          counting.onsuccess = () => resolve(counting.result);
          opening.result.close();
        };
      }),
    [databaseSchema.name, MessageModel.table] as const,
  );

async function openGroup(app: SignedInApp, members: number): Promise<OpenGroup> {
  const { page, steer } = app;
  const otherIds = [daniel.id, ...steer.addPeople(members - 2)];
  const groupId = steer.addChat({ name: "Club", memberIds: [mina.id, ...otherIds], messages: 0 });
  await page.addInitScript(watchPage, MessageModel.table);
  await page.reload();
  await openChat(page, "Club");
  await chatWindow(page).getByText(`${members} member(s)`).waitFor();
  await waitFor("the socket", () => steer.isRegistered(mina.id));
  await timeOf(page, "written");
  return { ...app, groupId, otherIds };
}

async function timeSending({ page, steer, groupId, otherIds }: OpenGroup, round: number, receipts: number) {
  const text = `Timed text ${round}!`;
  await messageField(page).fill(text);
  const receipt = { message_id: steer.messages(groupId).length };
  for (const uid of otherIds.slice(0, receipts)) steer.push(mina.id, `UserSeenMessage_${groupId}`, { ...receipt, uid });
  await page.waitForTimeout(SEND_DELAY);
  await page.keyboard.press("Enter");
  const entered = await timeOf(page, "entered");
  const drawn = (await timeOf(page, text)) - entered;
  const stored = (await timeOf(page, "written", entered)) - entered;

  // This answer is written after the receipts, so none of them is still pending in the next round.
  const last = `Timed answer ${round}!`;
  steer.as(daniel.id).send(groupId, last);
  await timeOf(page, last);
  await untilIdle(page);
  return { drawn, stored };
}

/**
 * The times from Enter until a text is drawn and stored, after 1,000 receipts in a group of 5,000 and in a quiet chat
 * of 5.
 */
export const measureBusySending: Measurement = () =>
  withSignedInApp(0, (one) =>
    withSignedInApp(0, async (other) => {
      const [busy, quiet] = await Promise.all([openGroup(one, 5_000), openGroup(other, 5)]);
      const [busyTimes, quietTimes]: [SendTimes[], SendTimes[]] = [[], []];
      for (let round = 0; round < SEND_ROUNDS; round++) {
        busyTimes.push(await timeSending(busy, round, BURST));
        quietTimes.push(await timeSending(quiet, round, 0));
      }
      const medianOf = (times: SendTimes[], step: keyof SendTimes) => median(times.map((each) => each[step]));
      return {
        "send.busy.ms": medianOf(busyTimes, "drawn"),
        "send.busy.ratio": atMost(3, medianOf(busyTimes, "drawn") / medianOf(quietTimes, "drawn")),
        "send.stored.ms": medianOf(busyTimes, "stored"),
        "send.stored.ratio": medianOf(busyTimes, "stored") / medianOf(quietTimes, "stored"),
      };
    }),
  );

async function timeBurst({ page, steer, groupId }: OpenGroup, round: number, way: "pushed" | "fetched") {
  const newest = `Timed ${way} ${round}!`;
  const texts = [`First of ${round}`, ...Array.from({ length: BURST - 2 }, (_, index) => `Line ${index}`), newest];
  steer.withholdPushes(() => {
    for (const text of texts) steer.as(daniel.id).send(groupId, text);
  });
  const messages = steer.messages(groupId);
  const burst = messages.slice(-BURST);
  // To make the app fetch all of them, only the second one is pushed, which shows a gap.
  for (const message of way === "pushed" ? burst : burst.slice(1, 2)) steer.push(mina.id, "NewMessage", message);

  const drawn = await timeOf(page, newest);
  const deadline = Date.now() + PATIENCE;
  // Counting would delay the writes, so it is done late and rarely.
  do {
    if (Date.now() > deadline) throw new Error(`Not all ${way} messages were stored`);
    await page.waitForTimeout(1_000);
  } while ((await countMessages(page)) < messages.length);
  await untilIdle(page);
  return Math.max(drawn, await timeOf(page, "written")) - (await timeOf(page, way));
}

/**
 * The time until 1,000 messages are stored and the newest is drawn, pushed at once compared with fetched in one answer.
 */
export const measurePushBurst: Measurement = () =>
  withSignedInApp(0, (one) =>
    withSignedInApp(0, async (other) => {
      const [pushing, fetching] = await Promise.all([openGroup(one, 5), openGroup(other, 5)]);
      const [pushed, fetched]: [number[], number[]] = [[], []];
      for (let round = 0; round < BURST_ROUNDS; round++) {
        pushed.push(await timeBurst(pushing, round, "pushed"));
        fetched.push(await timeBurst(fetching, round, "fetched"));
      }
      return { "push.burst.ms": median(pushed), "push.burst.ratio": atMost(3, median(pushed) / median(fetched)) };
    }),
  );
