import { createSignal } from "@/foundation/events/createSignal";

/** Sent for every press on the menu entry, which leads back to the list, even if the tab is already open. */
export const menuEntryPresses = createSignal();
