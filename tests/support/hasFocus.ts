import type { Locator } from "playwright-core";

/** Whether the keyboard is on that element or inside it. */
export const hasFocus = (place: Locator) => place.evaluate((element) => element.contains(document.activeElement));
