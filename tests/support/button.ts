import type { Locator, Page } from "playwright-core";
import { delay } from "@/foundation/delay";

/** Matches the whole name, because "Settings" would otherwise also match "Group Settings". */
export const button = (place: Page | Locator, name: string | RegExp) =>
  place.getByRole("button", { name, exact: true });

/** Called before the same button is pressed again, since it ignores a press within 555 ms after the last one. */
export const outwaitDoublePress = (): Promise<void> => delay(600);
