import { createSignal } from "@/foundation/events/createSignal";

/** Sent when a reset begins: all observations stop and keep their last value. */
export const stopObservers$ = createSignal();

export const databaseClearSignals = {
  clearRequested$: createSignal(),
  /** Sent when the tables are empty: observations drop their values and start again. */
  clearCompleted$: createSignal(),
};
