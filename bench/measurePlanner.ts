import { daysFromToday } from "@local/service/planner/planAs";
import { mina } from "@local/service/sample/samplePeople";
import { cellsWithBar, itemCard, openPlanner } from "@tests/support/plannerTab";
import { waitFor } from "@tests/support/waitFor";
import { compareInTurns } from "./compareInTurns";
import { atMost, type Figure, type Measurement } from "./Measurement";
import { untilIdle } from "./measureMessagePaint";
import { type SignedInApp, withSignedInApp } from "./withSignedInApp";

const ROUNDS = 41;
/** From today until after the next month's page. Earlier to-dos would be overdue and all be shown today. */
const SHOWN_DAYS = 80;
const SHOWN_ITEMS = 199;
const PUSHED = "Pushed item";

/** Runs in the page. Measures from the socket's message until the card shows another status. */
function watchStatus(): void {
  globalThis.WebSocket = class extends WebSocket {
    constructor(...parameters: ConstructorParameters<typeof WebSocket>) {
      super(...parameters);
      this.addEventListener("message", ({ data }) => {
        if (String(data).includes('"CalendarEvent"')) performance.mark("pushed");
      });
    }
  };
  new MutationObserver(() => {
    if (performance.getEntriesByName("pushed").length === 0) return;
    performance.measure("drawn", "pushed");
    performance.clearMarks("pushed");
  }).observe(document, { attributeFilter: ["aria-current"], subtree: true });
}

/** With both numbers of items, the shown months are the same. The additional items are later in the fetched range. */
async function prepare(app: SignedInApp, items: number) {
  const { page, steer } = app;
  const plan = steer.as(mina.id).planner;
  let pushedId = "";
  steer.withholdPushes(() => {
    pushedId = plan.create(PUSHED, { priority: "S" }).id;
    for (let index = 0; index < items - 1; index++) {
      const day = index < SHOWN_ITEMS ? index % SHOWN_DAYS : SHOWN_DAYS + (index % 250);
      plan.create(`Item ${index}`, daysFromToday(day));
    }
  });
  await page.addInitScript(watchStatus);
  await page.reload();
  await openPlanner(page);
  await itemCard(page, PUSHED).waitFor({ timeout: 120_000 });
  await waitFor("the socket", () => steer.isRegistered(mina.id));
  return { ...app, setStatus: (status: string) => plan.setStatus(pushedId, status) };
}

type PlannerApp = Awaited<ReturnType<typeof prepare>>;

/** Runs in the page. Waits for the bar in the month's last cell, which is drawn when the rows have been read. */
const timeTurn = () =>
  new Promise<number>((resolve) => {
    const lastCell = () => [...document.querySelectorAll('[role="gridcell"]')].at(-1);
    const before = lastCell();
    const start = performance.now();
    const observer = new MutationObserver(() => {
      if (lastCell() === before || !lastCell()?.getAttribute("aria-description")?.includes("Item")) return;
      observer.disconnect();
      resolve(performance.now() - start);
    });
    observer.observe(document, { childList: true, subtree: true });
    document.querySelector<HTMLElement>('[aria-label="Next month"]')?.click();
  });

async function timeMonth({ page }: PlannerApp): Promise<number> {
  const time = await page.evaluate(timeTurn);
  await page.getByRole("button", { name: "Previous month" }).click();
  await cellsWithBar(page, PUSHED).waitFor();
  await untilIdle(page);
  return time;
}

async function timePush({ page, setStatus }: PlannerApp, round: number): Promise<number> {
  setStatus(round % 2 ? "READY" : "IN_PROGRESS");
  const measured = await page.waitForFunction((at) => performance.getEntriesByName("drawn")[at]?.duration, round);
  await untilIdle(page);
  return (await measured.jsonValue()) ?? Number.NaN;
}

/** The times until another month and a pushed status are drawn, with 5,000 stored items compared with 200. */
export const measurePlanner: Measurement = () =>
  withSignedInApp(0, (one) =>
    withSignedInApp(0, async (other) => {
      const [many, few] = await Promise.all([prepare(one, 5_000), prepare(other, 200)]);
      const figures: Record<string, Figure> = {};
      for (const [name, time] of Object.entries({ month: timeMonth, push: timePush })) {
        const compared = await compareInTurns(
          ROUNDS,
          (round) => time(many, round),
          (round) => time(few, round),
        );
        figures[`planner.${name}.ms`] = compared.time;
        figures[`planner.${name}.ratio`] = atMost(1.2, compared.ratio);
      }
      return figures;
    }),
  );
