/*
 * Checks in one long test that the calendar kept in the page's IndexedDB ends up equal to what the
 * service lists. Two people keep changing items while the socket is cut, while an answer is held,
 * and around a kill of the app in the middle of storing. After the held answer and again after the
 * restart, the stored days are compared with the service's own list. The phases build on each
 * other, so their order matters. At the end come an item without a real end and a sign-out that
 * must leave nothing behind.
 */
import { daysFromToday } from "@local/service/planner/planAs";
import { daniel, mina } from "@local/service/sample/samplePeople";
import { startService } from "@local/service/startService";
import { launchApp } from "@tests/support/launchApp";
import { cellsWithBar, itemCard, NO_PLACEHOLDER, openPlanner } from "@tests/support/plannerTab";
import { signIn, signOut } from "@tests/support/signIn";
import { waitFor } from "@tests/support/waitFor";
import type { Page } from "playwright-core";
import { expect, onTestFinished, test } from "vitest";
import type { DayEntry, DayIndexRow } from "@/database/records/DayEntry";

const RANGE = "list-by-date-v2";

/**
 * Runs inside the page and reads a whole table past the app's own code. The table's name is handed
 * over as an argument because the function cannot see variables of the test.
 */
const readTable = <Row>(page: Page, table: string) =>
  page.evaluate(async (name) => {
    const done = <Result>(request: IDBRequest<Result>) =>
      new Promise<Result>((resolve) => request.addEventListener("success", () => resolve(request.result)));
    const store = await done(indexedDB.open("Quillet"));
    const rows: Row[] = await done(store.transaction(name).objectStore(name).getAll());
    store.close();
    return rows;
  }, table);

/** One line for each id on each day, so that duplicates are visible. */
const toLines = (entries: [string, DayEntry][]) =>
  entries.flatMap(([day, { tasks = [], events = [] }]) => [...tasks, ...events].map((id) => `${day} ${id}`)).sort();

test("the calendar equals the service after a cut line, a held answer and a crash, and goes at sign-out", async () => {
  const service = await startService({ sampleChats: false });
  onTestFinished(service.close);
  const { steer } = service;
  const [hers, his] = [steer.as(mina.id).planner, steer.as(daniel.id).planner];
  let app = await launchApp({ service, timeouts: { ...NO_PLACEHOLDER, firstReconnection: 50 } });
  onTestFinished(app.close);

  // Takes the range of the app's latest request and asks the service for the same days as Mina.
  // All stored rows are compared, so a day left over from outside that range fails as well. The
  // wanted list is read once, before the polling, so nothing may be changed during the call.
  async function expectServiceDays() {
    const { from_date, to_date } = steer.requests(RANGE).at(-1)?.body ?? {};
    const wanted = toLines(Object.entries(hers.list(String(from_date), String(to_date)).list_by_date));
    const readDays = async () => {
      const rows = await readTable<DayIndexRow>(app.page, "event_list_by_date");
      return toLines(rows.map((row) => [row.id, row.list_by_date]));
    };
    await expect.poll(readDays, { timeout: 20_000 }).toEqual(wanted);
  }

  /** Both people repeatedly add an item, move their previous one and delete the one before that. */
  const made = new Map([hers, his].map((planner) => [planner, [] as string[]]));
  function changeItems(name: string) {
    for (const [planner, ids] of made) {
      // Newest first. The first call makes A; the second moves A and makes B; the third deletes A,
      // moves B and makes C. Ids further back were deleted by earlier calls and are not looked at
      // again.
      const [previous, oldest] = ids;
      if (oldest) planner.delete(oldest);
      if (previous) planner.update(previous, daysFromToday(2, 4));
      // Daniel's items name Mina as a watcher and so belong in her calendar too. Only they carry
      // the given name, which the test waits for.
      ids.unshift(planner.create(planner === his ? name : "Hers", { watchers: planner === his ? [mina.id] : [] }).id);
    }
  }

  changeItems("First");
  changeItems("Before the start");
  hers.create("Sketch", { repeat_type: "EVERY_DAY", repeat_count: 5 });
  await signIn(app.page, mina);
  await openPlanner(app.page);
  await itemCard(app.page, "Before the start").waitFor();
  await waitFor("the socket", () => steer.isRegistered(mina.id));

  // Set before the line is cut, so that the fetch after the reconnection is caught.
  const held = steer.hold(RANGE);
  const reconnect = steer.suspendSocket();
  changeItems("While cut");
  reconnect();
  await held.arrived;
  // On a slow line, that may be the request of the first connection.
  await waitFor("the socket", () => steer.isRegistered(mina.id));
  // These changes reach the page while the answer is still held. Releasing it must not bring back
  // the older state.
  changeItems("While held");
  await itemCard(app.page, "While held").waitFor();
  held.release();
  await expectServiceDays();

  const unanswered = steer.hold(RANGE);
  steer.withholdPushes(() => {
    changeItems("Before the crash");
    // The days run from 40 to 239 days ahead, three items on each. Without pushes, they can reach
    // the page only through the fetch that follows the cut.
    for (let count = 0; count < 600; count++) hers.create("One of many", daysFromToday(40 + (count % 200)));
  });
  steer.cutSocket();
  await unanswered.arrived;
  unanswered.release();
  const countRows = async () => (await readTable(app.page, "tasks")).length;
  // Looks every 5 ms, so that the kill follows soon after the 200th row, when many of the 600 may
  // still be unwritten.
  await expect.poll(countRows, { interval: 5, timeout: 20_000 }).toBeGreaterThan(200);
  await app.kill();
  changeItems("After the crash");
  app = await app.restart();
  await openPlanner(app.page);
  await itemCard(app.page, "After the crash").waitFor();
  // The restarted app has to complete the half-stored range and add what changed while it was not
  // running.
  await expectServiceDays();

  const invitation = his.create("<b>For ever</b>", { priority: "S", watchers: [mina.id], to_date: "9999-12-30" });
  // Sends a list as plain text and leaves updated_at without a value. The item must be shown in
  // spite of this.
  const data = { ...invitation, check_list: "none", updated_at: undefined };
  await waitFor("the socket", () => steer.isRegistered(mina.id));
  steer.push(mina.id, "CalendarEvent", { action: "CALENDAR_EVENT_UPDATED", data });
  await itemCard(app.page, "<b>For ever</b>").waitFor();
  await app.page.getByRole("button", { name: "Next month" }).click({ clickCount: 2 });
  // nth(27) is the 28th cell, and no month has fewer days. An item that runs to the year 9999 must
  // fill the month without every day until then being worked out first.
  await cellsWithBar(app.page, "<b>For ever</b>").nth(27).waitFor();

  await signOut(app.page);
  // Polled because the rows may go a moment after the sign-out; the checks that follow are made
  // once.
  await expect.poll(() => readTable(app.page, "tasks")).toEqual([]);
  expect(await readTable(app.page, "event_list_by_date")).toEqual([]);
  expect(await app.page.evaluate(() => localStorage.getItem("cagendar-storage"))).toBeNull();
});
