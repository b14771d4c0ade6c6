type Listener<Payload> = (payload: Payload) => void;
type PayloadArgument<Payload> = undefined extends Payload ? [payload?: Payload] : [payload: Payload];

/** Delivers notices at once and in the order of subscription. `Payloads` maps each name to what it carries. */
export class EventEmitter<Payloads> {
  // A list is replaced and never changed, so a delivery in progress is not disturbed by its own listeners.
  private listeners: { [Name in keyof Payloads]?: readonly Listener<Payloads[Name]>[] } = Object.create(null);

  /** Returns the function that ends the subscription. */
  on<Name extends keyof Payloads>(name: Name, listener: Listener<Payloads[Name]>): () => void {
    this.listeners[name] = [...(this.listeners[name] ?? []), listener];
    return () => this.off(name, listener);
  }

  /** Without a listener, removes all of that name. */
  off<Name extends keyof Payloads>(name: Name, listener?: Listener<Payloads[Name]>): void {
    const remaining = listener ? this.listeners[name]?.filter((each) => each !== listener) : undefined;
    if (remaining?.length) this.listeners[name] = remaining;
    else delete this.listeners[name];
  }

  emit<Name extends keyof Payloads>(name: Name, ...[payload]: PayloadArgument<Payloads[Name]>): void {
    for (const listener of this.listeners[name] ?? []) listener(payload as Payloads[Name]);
  }
}
