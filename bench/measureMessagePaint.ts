/*
 * Measures how long a pushed message takes to show, once against the number of stored groups and
 * once against the number of members in a group. A script installed before the app's code sets a
 * mark when the socket delivers the text and a measure when the text is in the document; timePush
 * sends the text through the service and reads that measure by name. The two sides meet only in
 * the text, which therefore must differ in each round. An idle wait follows each push, so that
 * left-over work does not fall into the next round.
 */
import { daniel, mina } from "@local/service/sample/samplePeople";
import { openChat } from "@tests/support/chat";
import { waitFor } from "@tests/support/waitFor";
import type { Page } from "playwright-core";
import { compareInTurns } from "./compareInTurns";
import { atMost, type Measurement } from "./Measurement";
import { type SignedInApp, withSignedInApp } from "./withSignedInApp";

const ROUNDS = 61;
const OWN_TEXT_EVERY = 5;

export const untilIdle = (page: Page) =>
  page.evaluate(() => new Promise((resolve) => requestIdleCallback(resolve, { timeout: 5_000 })));

/** Runs in the page. Measures from the socket's message until its text is in the chat and in the chat list. */
function watchPushes(): void {
  let awaited = "";
  globalThis.WebSocket = class extends WebSocket {
    constructor(...parameters: ConstructorParameters<typeof WebSocket>) {
      super(...parameters);
      // Added in the constructor, so it runs before the message listeners the app adds later, and
      // the mark precedes their work.
      this.addEventListener("message", ({ data }) => {
        // Takes the text out of the raw message, such as "Pushed 7.". The full stop matters, as
        // "Pushed 1" would also be found in "Pushed 12".
        const text = /"NewMessage".*(Pushed \d+\.)/.exec(String(data))?.[1];
        if (!text) return;
        awaited = text;
        performance.mark(text);
      });
    }
  };
  new MutationObserver(() => {
    const shows = (selector: string) => document.querySelector(selector)?.textContent.includes(awaited);
    if (!awaited || !shows('[role="listbox"]') || !shows('[aria-label="Chat window 1"]')) return;
    // Mark and measure share the name; the measure runs from the mark until now.
    performance.measure(awaited, awaited);
    // Later changes must not measure the same text again.
    awaited = "";
  }).observe(document, { childList: true, characterData: true, subtree: true });
}

async function prepare({ page, steer }: SignedInApp, title = "Group 1"): Promise<void> {
  // Takes effect only with the next load, so the reload has to follow.
  await page.addInitScript(watchPushes);
  await page.reload();
  await openChat(page, title);
  await waitFor("the socket", () => steer.isRegistered(mina.id));
}

async function timePush({ page, steer, groupIds: [groupId = ""] }: SignedInApp, round: number): Promise<number> {
  const text = `Pushed ${round}.`;
  await steer.as(daniel.id).send(groupId, text);
  const measured = await page.waitForFunction(
    (name) => performance.getEntriesByName(name, "measure")[0]?.duration,
    text,
  );
  await untilIdle(page);
  return (await measured.jsonValue()) ?? Number.NaN;
}

function comparePushes(large: SignedInApp, small: SignedInApp, beforeRound?: (round: number) => Promise<void>) {
  async function timeLarge(round: number) {
    // Outside the measured time, which starts with the socket's message.
    await beforeRound?.(round);
    return timePush(large, round);
  }
  return compareInTurns(ROUNDS, timeLarge, (round) => timePush(small, round));
}

/** The time until a pushed message is drawn, with 2,000 stored groups compared with 20. */
export const measureMessagePaint: Measurement = () =>
  withSignedInApp(2_000, (many) =>
    withSignedInApp(20, async (few) => {
      await Promise.all([prepare(many), prepare(few)]);
      const { time, ratio } = await comparePushes(many, few);
      return { "message.paint.ms": time, "message.paint.ratio": atMost(1.2, ratio) };
    }),
  );

async function openGroupOf(app: SignedInApp, members: number): Promise<SignedInApp> {
  const memberIds = [mina.id, daniel.id, ...app.steer.addPeople(members - 2)];
  const groupId = app.steer.addChat({ name: "Club", memberIds, messages: 50, content: "short" });
  await prepare(app, "Club");
  await app.page.getByText(`${members} member(s)`).waitFor();
  // Puts the new group in place of the app's own ones, so that timePush and sendOwnText send to
  // it.
  return { ...app, groupIds: [groupId] };
}

/** Sends an own message, because only below those is the number of members shown who have not read it. */
async function sendOwnText({ page, steer, groupIds: [groupId = ""] }: SignedInApp, round: number): Promise<void> {
  const text = `Own ${round}.`;
  await steer.as(mina.id).send(groupId, text);
  await page.getByRole("region", { name: "Chat window 1" }).getByText(text).waitFor();
  await untilIdle(page);
}

/** The time until a pushed message is drawn, in a group of 5,000 members compared with one of 5. */
export const measureLargeGroup: Measurement = () =>
  withSignedInApp(0, (one) =>
    withSignedInApp(0, async (other) => {
      const [large, small] = await Promise.all([openGroupOf(one, 5_000), openGroupOf(other, 5)]);
      const { time, ratio } = await comparePushes(large, small, async (round) => {
        // Both apps get the text here, although this runs only in the large app's turn, so their
        // chats stay alike.
        if (round % OWN_TEXT_EVERY === 0) await Promise.all([sendOwnText(large, round), sendOwnText(small, round)]);
      });
      return { "group.large.ms": time, "group.large.ratio": atMost(1.5, ratio) };
    }),
  );
