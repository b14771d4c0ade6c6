/*
 * Times how long the mention list takes to appear after an "@", in a group of 5,000 members and in
 * one of 5. Each app first opens the list once untimed, which waits until the members are there,
 * and clears the field. The timed rounds then type and delete the "@" in the page itself.
 */
import { daniel, mina } from "@local/service/sample/samplePeople";
import { messageField, openChat } from "@tests/support/chat";
import { compareInTurns } from "./compareInTurns";
import { atMost, type Measurement } from "./Measurement";
import { type SignedInApp, withSignedInApp } from "./withSignedInApp";

const ROUNDS = 31;

/** Runs in the page. Measures from the key press until the list is laid out, and removes the "@" again. */
async function timeOpening(field: HTMLElement): Promise<number> {
  await new Promise((resolve) => requestIdleCallback(resolve, { timeout: 1000 }));
  field.focus();
  const start = performance.now();
  // Goes through the browser's editing, so the field gets an input event as from typing.
  document.execCommand("insertText", false, "@");
  const findList = () => document.getElementById(field.getAttribute("aria-controls") ?? "");
  // Reading offsetHeight forces a layout, so the time covers that but not the painting. A missing
  // or hidden list counts as not yet open.
  while (!findList()?.offsetHeight) await new Promise(requestAnimationFrame);
  const time = performance.now() - start;
  await new Promise(requestAnimationFrame);
  document.execCommand("delete");
  return time;
}

async function prepare({ page, steer }: SignedInApp, members: number): Promise<void> {
  steer.addChat({ name: "Club", memberIds: [mina.id, daniel.id, ...steer.addPeople(members - 2)], messages: 20 });
  await page.reload();
  await openChat(page, "Club");
  await messageField(page).fill("@");
  // The list has one option fewer than the group has members: 4,999 for 5,000.
  await page
    .locator(`[role="option"][aria-setsize="${members - 1}"]`)
    .first()
    .waitFor();
  await messageField(page).clear();
}

/** The time from "@" until the mention list is drawn, with 5,000 members compared with 5. */
export const measureMentionList: Measurement = () =>
  withSignedInApp(0, (large) =>
    withSignedInApp(0, async (small) => {
      await Promise.all([prepare(large, 5_000), prepare(small, 5)]);
      const { time, ratio } = await compareInTurns(
        ROUNDS,
        () => messageField(large.page).evaluate(timeOpening),
        () => messageField(small.page).evaluate(timeOpening),
      );
      return { "mention.open.ms": time, "mention.open.ratio": atMost(2, ratio) };
    }),
  );
