/** The messages that this page is sending. */
import type { UnsentMessage } from "@/database/records/messageBuilders";

export class Sending {
  /** Aborted when the user cancels the message. */
  readonly cancellation = new AbortController();
  /** From then on the service may have the message, even if the request fails. */
  isPosted = false;
  /** The delivered message is stored, whether it came by answer, push or fetch. */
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

/** The messages being sent, by the id of their unsent row. */
export const outbox = new Map<string, Sending>();
