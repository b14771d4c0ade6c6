import type { Locator } from "playwright-core";

/** Whether the focus is on the element or inside it. */
export const hasFocus = (place: Locator) => place.evaluate((element) => element.contains(document.activeElement));
