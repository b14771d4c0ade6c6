import type { Locator, Page } from "playwright-core";

/** Matches the whole name, because "Settings" would otherwise also match "Group Settings". */
export const button = (place: Page | Locator, name: string | RegExp) =>
  place.getByRole("button", { name, exact: true });
