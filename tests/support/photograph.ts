import { join } from "node:path";
import type { Page } from "playwright-core";

const FOLDER = join(import.meta.dirname, "../../screenshots");

/** Saves what the page shows as `screenshots/<name>.png`, for people to look at, and returns the path. */
export async function photograph(page: Page, name: string): Promise<string> {
  const path = join(FOLDER, `${name}.png`);
  await page.screenshot({ path, animations: "disabled" });
  return path;
}
