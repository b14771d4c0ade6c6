import { daniel } from "@local/service/sample/samplePeople";
import { chatList, chatWindow, openChat } from "@tests/support/chat";
import type { Page } from "playwright-core";
import type { Measurement } from "./Measurement";
import { median } from "./median";
import { type SignedInApp, withSignedInApp } from "./withSignedInApp";

const ROUNDS = 31;

const tab = (page: Page, name: string) => page.getByRole("dialog").getByRole("tab", { name, exact: true });

/** Runs in the page. Measures from the press until the tiles are laid out. */
async function timePress(chatsTab: HTMLElement): Promise<number> {
  await new Promise((resolve) => requestIdleCallback(resolve, { timeout: 1000 }));
  const start = performance.now();
  await new Promise<void>((resolve) => {
    const changes = new MutationObserver(() => {
      if (!document.querySelector<HTMLElement>('[role="checkbox"][title="Group 1"]')?.offsetHeight) return;
      changes.disconnect();
      resolve();
    });
    changes.observe(document.body, { childList: true, subtree: true });
    chatsTab.click();
  });
  return performance.now() - start;
}

async function timeTab({ page }: SignedInApp): Promise<number> {
  const time = await tab(page, "Chat").evaluate(timePress);
  await tab(page, "Friends").click();
  return time;
}

async function openSheet({ page, steer, groupIds: [groupId = ""] }: SignedInApp, groups: number): Promise<void> {
  await chatList(page).locator(`[aria-setsize="${groups}"]`).first().waitFor({ timeout: 120_000 });
  await openChat(page, "Group 1");
  steer.as(daniel.id).send(groupId, "Pass it on");
  await chatWindow(page).getByText("Pass it on").click({ button: "right" });
  await page.getByRole("menuitem", { name: "Forward" }).click();
}

/** The press on the share sheet's chats tab until its tiles are drawn, 2,000 groups against 20. The two take turns. */
export const measureSharing: Measurement = () =>
  withSignedInApp(2_000, (many) =>
    withSignedInApp(20, async (few) => {
      await Promise.all([openSheet(many, 2_000), openSheet(few, 20)]);
      const times: number[] = [];
      const ratios: number[] = [];
      for (let round = 0; round < ROUNDS; round++) {
        const time = await timeTab(many);
        times.push(time);
        ratios.push(time / (await timeTab(few)));
      }
      return { "share.open.ms": median(times), "share.open.ratio": median(ratios) };
    }),
  );
