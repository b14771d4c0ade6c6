/** Which days are shown, fetched and marked, and what becomes of a text while the user looks at other days. */
import { daniel, mina } from "@local/service/sample/samplePeople";
import { type LocalService, startService } from "@local/service/startService";
import { outwaitDoublePress } from "@tests/support/button";
import { launchApp, type RunningApp } from "@tests/support/launchApp";
import { cellsWithBar, dayPage, floatItem, itemCard, NO_PLACEHOLDER, openPlanner } from "@tests/support/plannerTab";
import { mainMenu, signIn } from "@tests/support/signIn";
import { waitFor } from "@tests/support/waitFor";
import type { Page } from "playwright-core";
import { afterAll, beforeAll, beforeEach, expect, test } from "vitest";
import { formatLocalDate } from "@/formats/dates/formatDate";

/**
 * Part of the address of the request for a range of days. The tests use it to drop those requests
 * and to read what they asked for.
 */
const RANGE = "list-by-date-v2";

/**
 * These helpers read `page` when they are called, so they can stand above its declaration, but
 * they work only after beforeAll has set it.
 */
const days = () => page.getByRole("gridcell");
const button = (name: string) => page.getByRole("button", { name, exact: true });
const editor = () => page.getByRole("form");
const titleField = () => editor().getByRole("textbox", { name: "Title" });

let service: LocalService;
let app: RunningApp;
let page: Page;

const planner = () => service.steer.as(mina.id).planner;
/**
 * Asks the service and not the page, so an item that was saved twice counts as 2 even where the
 * page shows one card.
 */
const countItems = (title: string) => planner().post<object[]>("event/suggestion", { title }).length;

beforeAll(async () => {
  service = await startService();
  app = await launchApp({ service, timeouts: { ...NO_PLACEHOLDER, firstReconnection: 50, fetchRetry: 500 } });
  page = app.page;
  await signIn(page, mina);
});

// Tests leave other days, other tabs or a cut socket behind. The card proves that today's page has
// been filled, and the registration that pushes can reach Mina again.
beforeEach(async () => {
  await openPlanner(page);
  await button("Today").click();
  await itemCard(page, "Call the print shop").waitFor();
  await waitFor("the socket", () => service.steer.isRegistered(mina.id));
});

afterAll(async () => {
  await app?.close();
  await service.close();
});

test("a year ahead, the last day of each month's page still shows what is planned there and what is saved", async () => {
  // The locator is resolved anew for each click, so every round takes the last cell of the page
  // that the previous click opened.
  for (let month = 0; month < 14; month++) await days().last().click();
  await cellsWithBar(page, "Studio meeting").first().waitFor();

  await button("Create D-Day").click();
  await titleField().fill("Far away");
  await button("Save").last().click();
  await itemCard(page, "Far away").waitFor();
  await cellsWithBar(page, "Far away").waitFor();
  expect(countItems("Far away")).toBe(1);
});

test("a D-day in a month whose answer was lost shows at once, and the month is asked for again", async () => {
  const today = new Date();
  // A month above 11 rolls over into later years: in June, 5 + 30 = 35 gives December two years
  // on. The 15th exists in every month and stays inside it when toISOString shifts the time to
  // UTC.
  const planned = new Date(today.getFullYear(), today.getMonth() + 30, 15).toISOString();
  // Without a push, the page can learn of this item only by fetching its month, and that answer is
  // dropped from the next line on.
  service.steer.withholdPushes(() => planner().create("Planned elsewhere", { from_date: planned, to_date: planned }));
  service.steer.drop(RANGE, { times: Infinity });
  // Thirty presses lead to the same month as the 30 added to the date above.
  await button("Next month").click({ clickCount: 30 });
  await page.getByRole("gridcell", { selected: true }).click();

  await button("Create D-Day").click();
  await titleField().fill("Class reunion");
  await button("Save").last().click();
  await itemCard(page, "Class reunion").waitFor();
  await cellsWithBar(page, "Class reunion").waitFor();
  // The missing bar shows that the month has still not been answered, so the new D-day stands
  // there without the help of a fetch.
  expect(await cellsWithBar(page, "Planned elsewhere").count()).toBe(0);

  service.steer.clearFaults();
  // Nothing is pressed after the faults are cleared. The bar can only come from the app repeating
  // the request by itself.
  await cellsWithBar(page, "Planned elsewhere").waitFor();
  // The fetched month contains the D-day as well, which must not add a second bar to the one
  // already drawn.
  expect(await cellsWithBar(page, "Class reunion").count()).toBe(1);
});

test("a written to-do survives a look at another day, today and another tab, and a held or lost answer makes it once", async () => {
  await button("Create To-Do").click();
  await titleField().fill("Five thousand letters");

  const lastDay = days().last();
  // The label ends in a comma, a space and the date, so the second part is the date alone, as in
  // "02/14/2050".
  const date = (await lastDay.getAttribute("aria-label"))?.split(", ")[1] ?? "";
  for (const look of [lastDay, button("Today")]) {
    // Each look follows closely on another press, and the pause keeps the two from being taken for
    // one double press.
    await outwaitDoublePress();
    await look.click();
    // The day's page has taken the place of the form here, so the text must be kept somewhere
    // other than in the field.
    await dayPage(page).waitFor();
    await button("Create To-Do").click();
    expect(await titleField().inputValue()).toBe("Five thousand letters");
  }
  await mainMenu(page).getByRole("button", { name: "Friends" }).click();
  await openPlanner(page);
  // After a visit to another tab the form is still open, without a new press on "Create To-Do".
  expect(await titleField().inputValue()).toBe("Five thousand letters");

  await lastDay.click();
  await button("Create To-Do").click();
  // The kept text moves to the day that is marked now, so the form must show the date of the last
  // cell.
  await editor().getByText(date).first().waitFor();

  const held = service.steer.hold("event/create");
  // A double click, and then Enter while the request is held, make three attempts to save. Waiting
  // for held.arrived ensures that Enter falls into the time when the first is unanswered.
  await button("Save").last().dblclick();
  await held.arrived;
  await page.keyboard.press("Enter");
  held.release();
  await itemCard(page, "Five thousand letters").waitFor();
  expect(countItems("Five thousand")).toBe(1);

  await outwaitDoublePress();
  await button("Create To-Do").click();
  expect(await titleField().inputValue()).toBe("");

  await titleField().fill("Lost answer");
  // The service creates the item and only its answer is lost. The form reports a failure, yet the
  // item exists, so saving again must not make a second one.
  service.steer.drop("event/create", { afterActing: true });
  // Every time, because the calendar sends the same request as the look for the new item, and either may come first.
  service.steer.drop(RANGE, { times: Infinity });
  await button("Save").last().click();
  await editor().getByRole("alert").waitFor();
  service.steer.clearFaults();
  await button("Save").first().click();
  await editor().waitFor({ state: "detached" });
  expect(countItems("Lost answer")).toBe(1);
});

/** Runs in the page. No day can be read until an editor is open. */
async function readDaysLate() {
  const opening = indexedDB.open("Quillet");
  await new Promise((resolve) => opening.addEventListener("success", resolve));
  const days = opening.result.transaction("event_list_by_date", "readwrite").objectStore("event_list_by_date");
  // An IndexedDB transaction stays open as long as each finished request is followed by another.
  // Being "readwrite", it makes all other transactions on this store wait. Once a form is on the
  // page, no further get is made, the transaction ends and the waiting reads go on.
  (function keepOpen() {
    if (!document.querySelector("[role=form]")) days.get("").onsuccess = keepOpen;
  })();
  // Runs while the loop is still going: close() lets running transactions finish first. The caller
  // is not kept waiting for the loop either.
  opening.result.close();
}

test("a new item begins on the marked day, also while the former day's page is still shown", async () => {
  const day = days().nth(10);
  const date = (await day.getAttribute("aria-label"))?.split(", ")[1] ?? "";
  await page.evaluate(readDaysLate);
  await day.click();
  // The marked day cannot be read yet, so the former day's card is still there. The form opened
  // next must take its date from the mark, not from the page shown.
  await itemCard(page, "Call the print shop").waitFor();
  await button("Create To-Do").click();
  await editor().getByText(date).first().waitFor();
  await button("Close").click();
  // The next test presses "Today" again.
  await outwaitDoublePress();
});

test("a note hears of a deletion while the chats are shown, and a reconnection asks for changes only", async () => {
  const { id } = service.steer.as(daniel.id).planner.create("Borrowed ladder", { watchers: [mina.id] });
  await itemCard(page, "Borrowed ladder").waitFor();
  const note = await floatItem(app, "Borrowed ladder", id);
  await note.getByRole("heading", { name: "Borrowed ladder" }).waitFor();
  await days().last().click();
  await waitFor("the first fetch", () => service.steer.requests(RANGE).length > 0);
  await mainMenu(page).getByRole("button", { name: "Chat", exact: true }).click();

  // The deletion falls into the time without a socket, and the chats are shown instead of the
  // planner. The note can therefore hear of it only through what the app fetches after
  // reconnecting.
  const reconnect = service.steer.suspendSocket();
  service.steer.as(daniel.id).planner.delete(id);
  reconnect();
  await note.getByText("This item could not be found.").waitFor();
  // A string in updated_at means that the last request named a time to start from, instead of
  // asking for the whole range again.
  expect(service.steer.requests(RANGE).at(-1)?.body.updated_at).toEqual(expect.any(String));
});

test("at midnight today's page moves on with its mark and an untouched form, but nothing begun and no other day's page", async () => {
  // The page's clock starts at ten minutes to midnight. The reload makes the app start under this
  // clock; the test's own Date is not affected.
  await page.clock.install({ time: new Date().setHours(23, 50, 0, 0) });
  await page.reload();
  await openPlanner(page);
  const today = formatLocalDate(Date.now());
  // Hours beyond 23 run into the following days: 36 is noon tomorrow, and 60, used further down,
  // is noon on the day after. Noon keeps clear of the day's edges.
  const tomorrow = formatLocalDate(new Date().setHours(36));
  const selected = () => page.getByRole("gridcell", { selected: true }).getAttribute("aria-label");
  expect(await selected()).toContain(today);

  await button("Create To-Do").click();
  await titleField().fill("Late idea");
  // Fifteen minutes on from 23:50 is 00:05, just past midnight.
  await page.clock.fastForward("15:00");
  await expect.poll(selected).toContain(tomorrow);
  expect(await titleField().inputValue()).toBe("Late idea");
  // The mark has moved on, but a form with text in it keeps the date on which it was begun.
  await editor().getByText(today).first().waitFor();
  await button("Close").click();
  await dayPage(page)
    .getByText(/^Today$/)
    .waitFor();

  await button("Create To-Do").click();
  await editor().getByText(tomorrow).first().waitFor();
  // A second midnight passes over a form in which nothing was written, and this one follows to the
  // new day.
  await page.clock.fastForward("24:00:00");
  await editor()
    .getByText(formatLocalDate(new Date().setHours(60)))
    .first()
    .waitFor();
  await button("Close").click();

  await days().first().click();
  const first = await selected();
  await page.clock.fastForward("24:00:00");
  // Waits until a cell is marked as the current date after the third midnight. Only then does an
  // unchanged selection show that another day's page is left alone.
  await waitFor("the new day", () => page.locator('[aria-current="date"]').count());
  expect(await selected()).toBe(first);
});
