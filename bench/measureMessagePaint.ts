import { daniel, mina } from "@local/service/sample/samplePeople";
import { openChat } from "@tests/support/chat";
import { waitFor } from "@tests/support/waitFor";
import type { Measurement } from "./Measurement";
import { median } from "./median";
import { type SignedInApp, withSignedInApp } from "./withSignedInApp";

const ROUNDS = 61;

/** Runs in the page. Measures from the socket's frame until its text stands in the chat and in the chat's row. */
function watchPushes(): void {
  let awaited = "";
  globalThis.WebSocket = class extends WebSocket {
    constructor(...parameters: ConstructorParameters<typeof WebSocket>) {
      super(...parameters);
      this.addEventListener("message", ({ data }) => {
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
    performance.measure(awaited, awaited);
    awaited = "";
  }).observe(document, { childList: true, characterData: true, subtree: true });
}

async function prepare({ page, steer }: SignedInApp): Promise<void> {
  await page.addInitScript(watchPushes);
  await page.reload();
  await openChat(page, "Group 1");
  await waitFor("the socket", () => steer.isRegistered(mina.id));
}

async function timePush({ page, steer, groupIds: [groupId = ""] }: SignedInApp, round: number): Promise<number> {
  const text = `Pushed ${round}.`;
  await steer.as(daniel.id).send(groupId, text);
  const measured = await page.waitForFunction(
    (name) => performance.getEntriesByName(name, "measure")[0]?.duration,
    text,
  );
  await page.evaluate(() => new Promise((resolve) => requestIdleCallback(resolve, { timeout: 1000 })));
  return (await measured.jsonValue()) ?? Number.NaN;
}

/** A pushed message until it is drawn, with 2,000 groups stored against 20. The two take turns. */
export const measureMessagePaint: Measurement = () =>
  withSignedInApp(2_000, (many) =>
    withSignedInApp(20, async (few) => {
      await Promise.all([prepare(many), prepare(few)]);
      const times: number[] = [];
      const ratios: number[] = [];
      for (let round = 0; round < ROUNDS; round++) {
        const time = await timePush(many, round);
        times.push(time);
        ratios.push(time / (await timePush(few, round)));
      }
      return { "message.paint.ms": median(times), "message.paint.ratio": median(ratios) };
    }),
  );
