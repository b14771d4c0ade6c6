import { EventEmitter } from "@/foundation/events/EventEmitter";

function createSignal() {
  const emitter = new EventEmitter<{ fired: undefined }>();
  return {
    next: (): void => emitter.emit("fired"),
    /** Returns the function that ends the subscription. */
    subscribe: (listener: () => void): (() => void) => emitter.on("fired", listener),
  };
}

/** A reset begins: every observation stops and keeps what it shows. */
export const stopObservers$ = createSignal();

export const databaseClearSignals = {
  clearRequested$: createSignal(),
  /** The tables are empty: observations drop what they held and go on. */
  clearCompleted$: createSignal(),
};
