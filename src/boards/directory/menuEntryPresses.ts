import { createSignal } from "@/foundation/events/createSignal";

/** A press on the menu entry leads back to the directory, also while the tab is shown already. */
export const menuEntryPresses = createSignal();
