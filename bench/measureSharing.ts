/*
 * Times how fast the chats tab of the share sheet draws its tiles, with 2,000 groups and with 20.
 * Each app opens the sheet once by forwarding a message and keeps it open; the rounds only switch
 * between its tabs.
 */
import { daniel } from "@local/service/sample/samplePeople";
import { chatList, chatWindow, openChat } from "@tests/support/chat";
import type { Page } from "playwright-core";
import { compareInTurns } from "./compareInTurns";
import { atMost, type Measurement } from "./Measurement";
import { timePress } from "./timePress";
import { type SignedInApp, withSignedInApp } from "./withSignedInApp";

const ROUNDS = 31;

const tab = (page: Page, name: string) => page.getByRole("dialog").getByRole("tab", { name, exact: true });

async function timeTab({ page }: SignedInApp): Promise<number> {
  const time = await tab(page, "Chat").evaluate(timePress, '[role="checkbox"][title="Group 1"]');
  // Leaves the tab again, so that the next press has to show the tiles anew.
  await tab(page, "Friends").click();
  return time;
}

async function openSheet({ page, steer, groupIds: [groupId = ""] }: SignedInApp, groups: number): Promise<void> {
  // Waits for the full number of groups, so that loading them does not disturb the rounds.
  await chatList(page).locator(`[aria-setsize="${groups}"]`).first().waitFor({ timeout: 120_000 });
  await openChat(page, "Group 1");
  // The first group id has to be that of "Group 1", because the text is looked for in its window.
  steer.as(daniel.id).send(groupId, "Pass it on");
  await chatWindow(page).getByText("Pass it on").click({ button: "right" });
  await page.getByRole("menuitem", { name: "Forward" }).click();
}

/**
 * The time from the press on the share sheet's chats tab until its tiles are drawn, with 2,000 groups compared with 20.
 */
export const measureSharing: Measurement = () =>
  withSignedInApp(2_000, (many) =>
    withSignedInApp(20, async (few) => {
      await Promise.all([openSheet(many, 2_000), openSheet(few, 20)]);
      const { time, ratio } = await compareInTurns(
        ROUNDS,
        () => timeTab(many),
        () => timeTab(few),
      );
      return { "share.open.ms": time, "share.open.ratio": atMost(1.5, ratio) };
    }),
  );
