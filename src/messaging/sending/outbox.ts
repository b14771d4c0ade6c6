/** The messages that this page is sending. */
import type { UnsentMessage } from "@/database/records/messageBuilders";

export class Sending {
  /** Aborted when the user takes the message back. */
  readonly cancellation = new AbortController();
  /** From then on the service may have it, whatever becomes of the request. */
  isPosted = false;
  /** The service's message is stored, by whichever way it came. */
  hasArrived = false;
  readonly arrival = new Promise<void>((resolve) => {
    this.resolveArrival = resolve;
  });
  declare private resolveArrival: () => void;

  constructor(readonly message: UnsentMessage) {}

  markArrived(): void {
    this.hasArrived = true;
    this.resolveArrival();
  }
}

/** By the id of the unsent row. */
export const outbox = new Map<string, Sending>();
