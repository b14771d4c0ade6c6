/** Which days are shown, fetched and marked, and what becomes of a text while the user looks at other days. */
import { daniel, mina } from "@local/service/sample/samplePeople";
import { startService } from "@local/service/startService";
import { launchApp } from "@tests/support/launchApp";
import { cellsWithBar, dayPage, floatItem, itemCard, NO_PLACEHOLDER, openPlanner } from "@tests/support/plannerTab";
import { mainMenu, signIn } from "@tests/support/signIn";
import { waitFor } from "@tests/support/waitFor";
import type { Page } from "playwright-core";
import { expect, onTestFinished, test } from "vitest";
import { formatLocalDate } from "@/formats/dates/formatDate";

const RANGE = "list-by-date-v2";

const days = (page: Page) => page.getByRole("gridcell");
const button = (page: Page, name: string) => page.getByRole("button", { name, exact: true });
const editor = (page: Page) => page.getByRole("form");
const titleField = (page: Page) => editor(page).getByRole("textbox", { name: "Title" });

async function start(now?: number) {
  const service = await startService();
  onTestFinished(service.close);
  const app = await launchApp({ service, timeouts: { ...NO_PLACEHOLDER, firstReconnection: 50 } });
  onTestFinished(app.close);
  const { page } = app;
  if (now) {
    await page.clock.install({ time: now });
    await page.reload();
  }
  await signIn(page, mina);
  await openPlanner(page);
  await waitFor("the socket", () => service.steer.isRegistered(mina.id));
  return { app, page, steer: service.steer, planner: service.steer.as(mina.id).planner };
}

test("a year ahead, the last day of each month's page still shows what is planned there and what is saved", async () => {
  const { page, planner } = await start();
  for (let month = 0; month < 14; month++) await days(page).last().click();
  await cellsWithBar(page, "Studio meeting").first().waitFor();

  await button(page, "Create D-Day").click();
  await titleField(page).fill("Far away");
  await button(page, "Save").last().click();
  await itemCard(page, "Far away").waitFor();
  await cellsWithBar(page, "Far away").waitFor();
  expect(planner.post<object[]>("event/suggestion", { title: "Far away" })).toHaveLength(1);
});

test("a written to-do survives a look at another day, today, another tab and a held save", async () => {
  const { page, steer, planner } = await start();
  await button(page, "Create To-Do").click();
  await titleField(page).fill("Five thousand letters");

  const lastDay = days(page).last();
  const date = (await lastDay.getAttribute("aria-label"))?.split(", ")[1] ?? "";
  for (const look of [lastDay, button(page, "Today")]) {
    await look.click();
    await dayPage(page).waitFor();
    await button(page, "Create To-Do").click();
    expect(await titleField(page).inputValue()).toBe("Five thousand letters");
  }
  await mainMenu(page).getByRole("button", { name: "Friends" }).click();
  await openPlanner(page);
  expect(await titleField(page).inputValue()).toBe("Five thousand letters");

  await lastDay.click();
  await button(page, "Create To-Do").click();
  await editor(page).getByText(date).first().waitFor();

  const held = steer.hold("event/create");
  await button(page, "Save").last().dblclick();
  await held.arrived;
  await page.keyboard.press("Enter");
  held.release();
  await itemCard(page, "Five thousand letters").waitFor();
  expect(planner.post<object[]>("event/suggestion", { title: "Five thousand" })).toHaveLength(1);
  await button(page, "Create To-Do").click();
  expect(await titleField(page).inputValue()).toBe("");
});

test("at midnight today's page moves on with its mark, but no other day's page and no open editor", async () => {
  const { page } = await start(new Date().setHours(23, 50, 0, 0));
  const today = formatLocalDate(Date.now());
  const tomorrow = formatLocalDate(new Date().setHours(36));
  const selected = () => page.getByRole("gridcell", { selected: true }).getAttribute("aria-label");
  expect(await selected()).toContain(today);

  await button(page, "Create To-Do").click();
  await titleField(page).fill("Late idea");
  await page.clock.fastForward("15:00");
  await expect.poll(selected).toContain(tomorrow);
  expect(await titleField(page).inputValue()).toBe("Late idea");
  await editor(page).getByText(today).first().waitFor();
  await button(page, "Close").click();
  await dayPage(page)
    .getByText(/^Today$/)
    .waitFor();

  await days(page).first().click();
  const first = await selected();
  await page.clock.fastForward("24:00:00");
  await waitFor("the new day", () => page.locator('[aria-current="date"]').count());
  expect(await selected()).toBe(first);
});

test("a note hears of a deletion while the chats are shown, and a reconnection asks for changes only", async () => {
  const { app, page, steer } = await start();
  const { id } = steer.as(daniel.id).planner.create("Borrowed ladder", { watchers: [mina.id] });
  await itemCard(page, "Borrowed ladder").waitFor();
  const note = await floatItem(app, "Borrowed ladder", id);
  await note.getByRole("heading", { name: "Borrowed ladder" }).waitFor();
  await days(page).last().click();
  await waitFor("the first fetch", () => steer.requests(RANGE).length > 0);
  await mainMenu(page).getByRole("button", { name: "Chat", exact: true }).click();

  const reconnect = steer.suspendSocket();
  steer.as(daniel.id).planner.delete(id);
  reconnect();
  await note.getByText("This item could not be found.").waitFor();
  expect(steer.requests(RANGE).at(-1)?.body.updated_at).toEqual(expect.any(String));
});
