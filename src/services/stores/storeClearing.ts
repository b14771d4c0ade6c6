import { createSignal } from "@/foundation/events/createSignal";

/** Given at sign-out. A store subscribes as it loads, so the start need not load it just to be able to empty it. */
export const storeClearing = createSignal();
