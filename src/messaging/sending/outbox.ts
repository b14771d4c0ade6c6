/** The messages that this page is sending. */
import type { UnsentMessage } from "@/database/records/messageBuilders";
import type { GroupQueue } from "@/messaging/GroupQueue";

export class Sending {
  /** Aborted when the user cancels the message. */
  readonly cancellation = new AbortController();
  /** From then on the service may have the message, even if the request fails. */
  isPosted = false;
  /** Its turn to be posted begins only when the line is there, and so do those behind it. */
  waitsForLine = false;
  /** The delivered message is stored, whether it came by answer, push or fetch. */
  hasArrived = false;
  readonly arrival = new Promise<void>((resolve) => {
    this.resolveArrival = resolve;
  });
  declare private resolveArrival: () => void;

  constructor(
    readonly message: UnsentMessage,
    /** The turns in which files that are sent together are posted, whichever upload ends first. */
    readonly fileTurns: GroupQueue,
  ) {}

  markArrived(): void {
    this.hasArrived = true;
    this.resolveArrival();
  }
}

/** The messages being sent, by the id of their unsent row. */
export const outbox = new Map<string, Sending>();
