import { createSignal } from "@/foundation/events/createSignal";

/** A value that follows the database. It reads only while it has a subscriber. */
export abstract class Observation<Value> {
  private value: Value | undefined;
  private readonly changes = createSignal();
  private end: (() => void) | undefined;

  /** Undefined until the first read is done. */
  readonly get = (): Value | undefined => this.value;

  /** Returns the function that ends the subscription. */
  readonly subscribe = (listener: () => void): (() => void) => {
    const unsubscribe = this.changes.subscribe(listener);
    this.end ??= this.begin();
    return () => {
      unsubscribe();
      // Delayed, because a screen that replaces another subscribes in the same turn, and should still find the value.
      queueMicrotask(() => this.endIfUnheard());
    };
  };

  /** Starts to follow the database, and returns the function that stops it. */
  protected abstract begin(): () => void;

  protected publish(value: Value): void {
    if (value === this.value) return;
    this.value = value;
    this.changes.next();
  }

  private endIfUnheard(): void {
    if (this.changes.isHeard()) return;
    this.end?.();
    this.end = undefined;
    this.value = undefined;
  }
}
