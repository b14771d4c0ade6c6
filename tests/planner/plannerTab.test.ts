/** The tests share one app and one service, and each starts with today's page. */
import { daniel, mina } from "@local/service/sample/samplePeople";
import { type LocalService, startService } from "@local/service/startService";
import { launchApp, type RunningApp } from "@tests/support/launchApp";
import { photograph } from "@tests/support/photograph";
import { cellsWithBar, dayPage, itemCard, NO_PLACEHOLDER, openPlanner } from "@tests/support/plannerTab";
import { signIn } from "@tests/support/signIn";
import { waitFor } from "@tests/support/waitFor";
import type { Locator, Page } from "playwright-core";
import { afterAll, beforeAll, beforeEach, expect, test } from "vitest";

const RANGE = "list-by-date-v2";

let service: LocalService;
let app: RunningApp;
let page: Page;

/**
 * The default scope is read at each call, after beforeAll has set `page`. `exact` applies to names
 * given as text; a regular expression decides for itself.
 */
const button = (name: string | RegExp, scope: Page | Locator = page) =>
  scope.getByRole("button", { name, exact: true });
const dialog = (name: string) => page.getByRole("dialog", { name });
const selectedDay = () => page.getByRole("gridcell", { selected: true }).getAttribute("aria-label");
/**
 * Acts for a person directly on the service, so to the page the change looks as if it was made
 * elsewhere.
 */
const plannerOf = ({ id }: { id: string }) => service.steer.as(id).planner;

/**
 * Moves the focus as a keyboard user would, and fails if the target cannot be reached. A target
 * that already has the focus needs no press. The count starts at 0 and throws at 81, so Tab is
 * pressed at most 81 times.
 */
async function tabTo(target: Locator): Promise<void> {
  await target.waitFor();
  for (let stops = 0; !(await target.evaluate((element) => element === document.activeElement)); stops++) {
    if (stops > 80) throw new Error(`Tab never reaches ${target}`);
    await page.keyboard.press("Tab");
  }
}

/**
 * Stands in for a click in the keyboard test: an element that Tab cannot reach, or that ignores
 * Enter, fails here.
 */
async function pressByKeyboard(target: Locator): Promise<void> {
  await tabTo(target);
  await page.keyboard.press("Enter");
}

beforeAll(async () => {
  service = await startService();
  app = await launchApp({ service, timeouts: NO_PLACEHOLDER });
  page = app.page;
  await signIn(page, mina);
  await openPlanner(page);
  await waitFor("the socket", () => service.steer.isRegistered(mina.id));
});

beforeEach(async () => {
  await button("Today").click();
  // "Today" comes first because the cell of the current date can be clicked only while its month
  // is shown. The card then proves that the day's page is filled.
  await page.locator('[aria-current="date"]').click();
  await itemCard(page, "Call the print shop").waitFor();
});

afterAll(async () => {
  await app?.close();
  await service.close();
});

test("the month and the day show the items, follow a push, and catch up after a lost connection", async () => {
  await itemCard(page, "Send the invoice to the gallery").getByText("D+2").waitFor();
  await photograph(page, "planner-month");

  // The tags are part of the title. The locators look for them literally, so the card and the bar
  // must show them as text and not as bold type.
  const { id } = plannerOf(daniel).create("<b>Carry</b> the frames", { priority: "S", watchers: [mina.id] });
  const card = itemCard(page, "<b>Carry</b> the frames");
  // Mina is only a watcher of Daniel's item, and its status button is disabled for her.
  await card.getByRole("button", { name: "Ready", disabled: true }).waitFor();
  await cellsWithBar(page, "<b>Carry</b>").waitFor();

  // One item disappears and another is made while no push can arrive, so both changes must be
  // caught up after the reconnection.
  const reconnect = service.steer.suspendSocket();
  plannerOf(daniel).delete(id);
  plannerOf(mina).create("Made meanwhile");
  reconnect();
  await itemCard(page, "Made meanwhile").waitFor();
  await card.waitFor({ state: "detached" });
});

test("quick presses all count while the fetch is held, and the picker reaches February 2050", async () => {
  const held = service.steer.hold(RANGE);
  await button("Next month").click({ clickCount: 24 });
  await held.arrived;
  // Twenty-four months lead to the same month two years on. In March 2026 the pattern is ",
  // 0?3/\d+/2028" at the end of the label; the day is left open. The fetch is still held, so the
  // presses cannot have waited for it.
  expect(await selectedDay()).toMatch(
    new RegExp(`, 0?${new Date().getMonth() + 1}/\\d+/${new Date().getFullYear() + 2}$`),
  );
  held.release();

  await button(/^\d\d\/\d{4}$/).click();
  const picker = dialog("Select Month");
  // End goes to the last year offered, which has to be 2050. Home and one step down go from
  // January to February.
  await picker.getByLabel("Year").press("End");
  await picker.getByLabel("Month").press("Home");
  await picker.getByLabel("Month").press("ArrowDown");
  await button("Agree").click();
  // Both conditions must hold for the same cell, so a bar on a neighbouring day does not count.
  await cellsWithBar(page, "Valentine's Day").and(page.getByLabel("02/14/2050")).waitFor();
});

test("a to-do is created, finished and deleted by keyboard alone", async () => {
  // The set-up clicked today's cell. Up and down cancel each other out, so Enter falls on today
  // again.
  await page.keyboard.press("ArrowUp");
  await page.keyboard.press("ArrowDown");
  await page.keyboard.press("Enter");
  await pressByKeyboard(button("Create To-Do"));
  await tabTo(page.getByRole("textbox", { name: "Title" }));
  await page.keyboard.type("Answer the printer");
  await pressByKeyboard(button("Save").last());

  const card = itemCard(page, "Answer the printer");
  await pressByKeyboard(button("Ready", card));
  await pressByKeyboard(dialog("Progress").getByRole("radio", { name: "Completed" }));
  await pressByKeyboard(button("Apply"));
  await card.getByText("Completed").waitFor();

  // Works only if the focus is back inside the card once the dialog has closed; without it there
  // is no element to press.
  await card.locator(":focus").press("Enter");
  await pressByKeyboard(button("Delete"));
  await pressByKeyboard(button("Confirm"));
  await dayPage(page).waitFor();
  await waitFor("the deletion", () => service.steer.requests("event/delete").length > 0);
  await card.waitFor({ state: "detached" });
});

test("after a look at an item, the day's page is still scrolled to its card, which has the focus", async () => {
  // Twelve more cards make the page long enough to scroll, and hovering over the last one brings
  // it into view.
  const items = Array.from({ length: 12 }, (_, index) => plannerOf(mina).create(`Errand ${index}`, { priority: "E" }));
  const card = itemCard(page, "Errand 11");
  await card.hover();
  const place = await card.boundingBox();
  await button("Errand 11", card).click();
  await button("Close").click();
  await dayPage(page).waitFor();
  // The same box as before means that the scroll position was restored exactly, not just that the
  // card is visible.
  expect(await card.boundingBox()).toEqual(place);
  expect(await card.locator(":focus").textContent()).toBe("Errand 11");
  // The service is shared, so the errands are removed before the next test counts on today's page.
  for (const { id } of items) plannerOf(mina).delete(id);
});

test("a card floats when it is dragged out of the window or by the menu key, but not after Escape", async () => {
  // Drags a card to a point 40 pixels left of the window and lets go there. The optional key is
  // pressed while the mouse button is still down, which is the moment at which Escape has to
  // cancel.
  async function pullOut(title: string, key?: string) {
    await itemCard(page, title).hover();
    await page.mouse.down();
    await page.mouse.move(-40, 300, { steps: 3 });
    if (key) await page.keyboard.press(key);
    await page.mouse.up();
  }
  const { id } = plannerOf(mina).create("Float me", { priority: "S" });
  await pullOut("Send the invoice to the gallery", "Escape");
  await pullOut("Float me");
  const note = await app.findWindow(`?screenName=planner&id=${id}`);
  // The main window and one note. A card floated by the cancelled drag would make it three.
  expect(app.windows()).toHaveLength(2);
  await note.close();

  const dDay = plannerOf(mina).create("Opening", { event_type: "EVENT" });
  await itemCard(page, "Opening").click({ button: "right" });
  expect(app.windows()).toHaveLength(1);
  // The key is pressed on the title button inside the card, and the note is found by the id of the
  // D-day.
  await button("Opening", itemCard(page, "Opening")).press("ContextMenu");
  await (await app.findWindow(`?screenName=planner&id=${dDay.id}`)).close();
});

test("countries, columns and priority colours show as soon as they are saved", async () => {
  const card = itemCard(page, "Call the print shop");
  // In later months, the sample data leaves space for the bars of Korea's holidays, of which every month has one.
  const holidays = () => cellsWithBar(page, " Day").count();
  await button("Next month").click({ clickCount: 2 });
  // Makes sure that holidays are shown at first. Otherwise the zero at the end would also hold if
  // the checkbox did nothing.
  await expect.poll(holidays).toBeGreaterThan(0);
  await button("Set schedule").click();

  await button("Edit progress").click();
  await button("Add New Status (1)").click();
  // Nothing is clicked before typing, so adding a status must put the focus into its name field.
  await page.keyboard.type("Waiting");
  await photograph(page, "planner-statuses");
  await button("Save", dialog("Edit Progress")).click();
  // The card shows the new name as soon as this dialog is saved, well before the settings as a
  // whole are saved below.
  await button(/^Waiting/, card).waitFor();

  await button("Edit priority color").click();
  await button("Color of Rank B").click();
  await button("#C2397E").click();
  await button("Save", dialog("Edit priority color")).last().click();
  const letterColor = () => card.getByText("B", { exact: true }).evaluate((letter) => getComputedStyle(letter).color);
  // The browser reports computed colours in decimal: C2 is 12 × 16 + 2 = 194, 39 is 57 and 7E is
  // 126.
  await expect.poll(letterColor).toBe("rgb(194, 57, 126)");

  await page.getByRole("checkbox", { name: "Korea" }).click();
  await page.getByRole("switch", { name: "Show current location weather" }).click();
  await photograph(page, "planner-settings");
  await button("Save").last().click();
  await expect.poll(holidays).toBe(0);
});
