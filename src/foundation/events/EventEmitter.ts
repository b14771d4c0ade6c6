type Listener<Payload> = (payload: Payload) => void;
type PayloadArgument<Payload> = undefined extends Payload ? [payload?: Payload] : [payload: Payload];
type AnyListener = (...notice: never[]) => void;

const WILDCARD = "*";

/** Delivers notices at once and in the order of subscription. `Payloads` maps each name to what it carries. */
export class EventEmitter<Payloads> {
  // A list is replaced and never changed, so a delivery in progress is not disturbed by its own listeners.
  private readonly listeners = new Map<string, readonly AnyListener[]>();

  /** Returns the function that ends the subscription. */
  on<Name extends keyof Payloads & string>(name: Name, listener: Listener<Payloads[Name]>): () => void;
  /** Several names, separated by blanks. */
  on(names: `${string} ${string}`, listener: Listener<Payloads[keyof Payloads]>): () => void;
  /** Hears every notice, after the listeners of its name. */
  on(name: typeof WILDCARD, listener: (name: keyof Payloads, payload: Payloads[keyof Payloads]) => void): () => void;
  on(names: string, listener: AnyListener): () => void {
    const list = names.split(" ");
    for (const name of list) this.listeners.set(name, [...(this.listeners.get(name) ?? []), listener]);
    return () => {
      for (const name of list) this.off(name as keyof Payloads & string, listener);
    };
  }

  /** Without a listener, removes all of that name. */
  off(name: (keyof Payloads & string) | typeof WILDCARD, listener?: AnyListener): void {
    const remaining = listener && this.listeners.get(name)?.filter((each) => each !== listener);
    if (remaining?.length) this.listeners.set(name, remaining);
    else this.listeners.delete(name);
  }

  emit<Name extends keyof Payloads & string>(name: Name, ...[payload]: PayloadArgument<Payloads[Name]>): void {
    const wildcards = this.listeners.get(WILDCARD) ?? [];
    for (const listener of this.listeners.get(name) ?? []) listener(payload as never);
    for (const listener of wildcards) listener(name as never, payload as never);
  }
}
