/** The planner tab as a person finds their way in it, for an interface in English. */
import type { Page } from "playwright-core";
import type { RunningApp } from "./launchApp";
import { mainMenu } from "./signIn";

/** For `launchApp`: the month shows at once. */
export const NO_PLACEHOLDER = { plannerPlaceholder: 0 };

export async function openPlanner(page: Page): Promise<void> {
  await mainMenu(page).getByRole("button", { name: "Planner" }).click();
  await page.getByRole("grid").waitFor();
}

export const dayPage = (page: Page) => page.getByRole("region", { name: "Date information" });

export const itemCard = (page: Page, title: string) => dayPage(page).getByRole("group", { name: title, exact: true });

/** The cells under a bar that reads so. */
export const cellsWithBar = (page: Page, text: string) =>
  page.locator(`[role="gridcell"][aria-description*="${text}"]`);

/** Drags an item's card out of the main window, and returns the page of its sticky note. */
export async function floatItem({ page, findWindow }: RunningApp, title: string, id: string): Promise<Page> {
  await itemCard(page, title).hover();
  await page.mouse.down();
  await page.mouse.move(-40, 300, { steps: 3 });
  await page.mouse.up();
  return findWindow(`?screenName=planner&id=${id}`);
}
