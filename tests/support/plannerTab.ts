/** Actions in the planner tab, for the English interface. */
import type { Page } from "playwright-core";
import type { RunningApp } from "./launchApp";
import { mainMenu } from "./signIn";

/** An option for `launchApp` that shows the month at once. */
export const NO_PLACEHOLDER = { plannerPlaceholder: 0 };

export async function openPlanner(page: Page): Promise<void> {
  await mainMenu(page).getByRole("button", { name: "Planner" }).click();
  await page.getByRole("grid").waitFor();
}

export const dayPage = (page: Page) => page.getByRole("region", { name: "Date information" });

export const itemCard = (page: Page, title: string) => dayPage(page).getByRole("group", { name: title, exact: true });

/** The cells below a bar with this text. */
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
