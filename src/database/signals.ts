import { createSignal } from "@/foundation/events/createSignal";

/** A reset begins: every observation stops and keeps what it shows. */
export const stopObservers$ = createSignal();

export const databaseClearSignals = {
  clearRequested$: createSignal(),
  /** The tables are empty: observations drop what they held and go on. */
  clearCompleted$: createSignal(),
};
