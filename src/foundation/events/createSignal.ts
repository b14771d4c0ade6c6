/** One notice and those who hear it. Several named notices take an `EventEmitter`; a value that is drawn, a store. */
export function createSignal<Payload = void>() {
  const listeners = new Set<(payload: Payload) => void>();
  return {
    /** Returns the function that ends the subscription. */
    subscribe(listener: (payload: Payload) => void): () => void {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },

    /** Tells those who listen at this moment, in the order of subscription. */
    next(payload: Payload): void {
      for (const listener of [...listeners]) listener(payload);
    },

    isHeard: (): boolean => listeners.size > 0,
  };
}
