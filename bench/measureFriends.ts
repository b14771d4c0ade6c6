/*
 * Compares how fast the friends tab reacts with 5,000 friends and with 50. Two signed-in apps are
 * prepared side by side, then timed in alternating rounds, first for opening a profile card and
 * later for accepting a request; between the two, only the large app's list is scrolled to count
 * late frames. The clocks run inside the page, in functions handed to evaluate, so the round trips
 * to the browser are not counted. Each acceptance uses up a request and puts a new one in its
 * place, so the rounds start from the same number.
 */
import { mina } from "@local/service/sample/samplePeople";
import { mainMenu } from "@tests/support/signIn";
import type { Page } from "playwright-core";
import { atMost, type Measurement } from "./Measurement";
import { latePercentOf, scrollThrough } from "./measureList";
import { median } from "./median";
import { type SignedInApp, withSignedInApp } from "./withSignedInApp";

/**
 * Also the number of waiting requests, which accept restores after each round.
 */
const ROUNDS = 31;
const LISTS = "friend/friend-and-request-list";

/** Runs in the page. */
async function timeCardOpening(row: HTMLElement): Promise<number> {
  await new Promise((resolve) => requestIdleCallback(resolve, { timeout: 1000 }));
  await new Promise(requestAnimationFrame);
  const start = performance.now();
  row.click();
  while (!document.querySelector('[role="dialog"] h3')) await new Promise(requestAnimationFrame);
  // A task that is queued in the frame's callback runs after that frame was painted.
  await new Promise((resolve) => setTimeout(resolve));
  return performance.now() - start;
}

/** Runs in the page. Measures from the arrival of the service's answer until the row is removed. */
async function timeAcceptance(button: HTMLElement): Promise<number> {
  await new Promise((resolve) => requestIdleCallback(resolve, { timeout: 1000 }));
  const usualFetch = window.fetch;
  let answeredAt = Number.NaN;
  // Only the first request after the click is timed, because the wrapper puts the usual fetch back
  // as soon as it is called. If the row goes before the answer arrives, the result is NaN.
  window.fetch = async (...request) => {
    window.fetch = usualFetch;
    const response = await usualFetch(...request);
    answeredAt = performance.now();
    return response;
  };
  return new Promise((resolve) => {
    const observer = new MutationObserver(() => {
      if (button.isConnected) return;
      observer.disconnect();
      resolve(performance.now() - answeredAt);
    });
    observer.observe(document.body, { childList: true, subtree: true });
    button.click();
  });
}

/**
 * A name given as a string matches part of a heading, so the closing parenthesis is needed to keep
 * 50 from matching 500.
 */
const title = (page: Page, text: string) => page.getByRole("heading", { name: text });

async function prepare({ page, steer }: SignedInApp, friends: number): Promise<void> {
  steer.addFriends(mina.id, friends - 4);
  steer.withholdPushes(() => {
    for (const id of steer.addPeople(ROUNDS)) steer.as(id).requestFriendship(mina.id);
  });
  await page.reload();
  await mainMenu(page).getByRole("button", { name: "Friends" }).click();
  await title(page, `(Friends: ${friends})`).waitFor({ timeout: 60_000 });
}

async function openCard({ page }: SignedInApp, round: number): Promise<number> {
  // Takes the first ten rows in turn, so round 13 opens row 3, counted from 0.
  const row = page.getByRole("button", { name: /Registered on/ }).nth(round % 10);
  const time = await row.evaluate(timeCardOpening);
  await page.keyboard.press("Escape");
  return time;
}

async function accept({ page, steer }: SignedInApp): Promise<number> {
  // Listening starts before the click, because an answer that came earlier would be missed.
  const refetched = page.waitForResponse((response) => response.url().endsWith(LISTS));
  const time = await page.getByRole("button", { name: "Accept" }).first().evaluate(timeAcceptance);
  // The lists fetched afterwards are compared with the stored ones. When a new request in them is shown, that is done.
  await refetched;
  const [stranger = ""] = steer.addPeople(1);
  steer.withholdPushes(() => steer.as(stranger).requestFriendship(mina.id));
  steer.push(mina.id, "FriendAction", {});
  await title(page, `(Received requests: ${ROUNDS})`).waitFor();
  return time;
}

async function compare(apps: SignedInApp[], time: (app: SignedInApp, round: number) => Promise<number>) {
  const large: number[] = [];
  const small: number[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    // The position decides the group: the first app is the large one. Medians of 12 and 10 ms give
    // a ratio of 1.2.
    for (const [index, app] of apps.entries()) (index === 0 ? large : small).push(await time(app, round));
  }
  return { time: median(large), ratio: median(large) / median(small) };
}

/** The friends tab with 5,000 friends compared with 50. */
export const measureFriends: Measurement = () =>
  withSignedInApp(0, (large) =>
    withSignedInApp(0, async (small) => {
      const apps = [large, small];
      await Promise.all([prepare(large, 5_000), prepare(small, 50)]);
      const opening = await compare(apps, openCard);

      await large.page.getByRole("button", { name: "Sort by Latest" }).click();
      const durations = await large.page.getByRole("list").evaluate(scrollThrough);

      // Switches tabs only now, because the cards and the scrolled list are on the friends tab.
      for (const { page } of apps) await page.getByRole("button", { name: "Received invites" }).click();
      const acceptance = await compare(apps, accept);
      return {
        "profile.open.ms": opening.time,
        "profile.open.ratio": atMost(1.2, opening.ratio),
        "friends.accept.ms": acceptance.time,
        "friends.accept.ratio": atMost(1.3, acceptance.ratio),
        "friends.late.percent": atMost(1, latePercentOf(durations)),
      };
    }),
  );
