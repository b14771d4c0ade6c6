import { createSignal } from "@/foundation/events/createSignal";

/** Sent at sign-out. Stores subscribe when they are loaded, so they need not be loaded just to be cleared. */
export const storeClearing = createSignal();
