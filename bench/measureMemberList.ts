import { daniel, mina } from "@local/service/sample/samplePeople";
import { chatWindow, openChat } from "@tests/support/chat";
import type { Measurement } from "./Measurement";
import { median } from "./median";
import { type SignedInApp, withSignedInApp } from "./withSignedInApp";

const ROUNDS = 21;
/** A button drops a press that comes sooner after the last. */
const PAUSE_MS = 600;

/** Runs in the page. Measures from the press until the first rows are laid out. */
async function timePress(opener: HTMLElement): Promise<number> {
  await new Promise((resolve) => requestIdleCallback(resolve, { timeout: 1000 }));
  const start = performance.now();
  await new Promise<void>((resolve) => {
    const changes = new MutationObserver(() => {
      if (!document.querySelector<HTMLElement>('[role="dialog"] [data-index]')?.offsetHeight) return;
      changes.disconnect();
      resolve();
    });
    changes.observe(document.body, { childList: true, subtree: true });
    opener.click();
  });
  return performance.now() - start;
}

async function timeOpening({ page }: SignedInApp): Promise<number> {
  const time = await page.getByRole("button", { name: "Members", exact: true }).evaluate(timePress);
  await page.keyboard.press("Escape");
  return time;
}

async function prepare(app: SignedInApp, members: number): Promise<void> {
  const { page, steer } = app;
  steer.addChat({ name: "Club", memberIds: [mina.id, daniel.id, ...steer.addPeople(members - 2)], messages: 20 });
  await page.reload();
  await openChat(page, "Club");
  await chatWindow(page).getByRole("button", { name: "Group Settings" }).click();
  // The first opening loads the code.
  await timeOpening(app);
}

/** The press in the panel until the member list is drawn, 2,000 members against 20. The two take turns. */
export const measureMemberList: Measurement = () =>
  withSignedInApp(0, (large) =>
    withSignedInApp(0, async (small) => {
      await Promise.all([prepare(large, 2_000), prepare(small, 20)]);
      const times: number[] = [];
      const ratios: number[] = [];
      for (let round = 0; round < ROUNDS; round++) {
        await large.page.waitForTimeout(PAUSE_MS);
        const time = await timeOpening(large);
        times.push(time);
        ratios.push(time / (await timeOpening(small)));
      }
      return { "members.open.ms": median(times), "members.open.ratio": median(ratios) };
    }),
  );
