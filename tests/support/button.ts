import type { Locator, Page } from "playwright-core";

/** By its whole name: "Settings" would also find "Group Settings". */
export const button = (place: Page | Locator, name: string | RegExp) =>
  place.getByRole("button", { name, exact: true });
