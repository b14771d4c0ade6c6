import { getSessionNumber } from "@/database/session/sessionNumber";
import { logFailure } from "@/messaging/attempt";
import { isPassingFailure } from "@/messaging/isPassingFailure";
import { getSocketState, SocketState } from "@/services/socket/SocketState";
import { timeouts } from "@/services/timeouts";

/**
 * A fetch that many ask for at once. One request is under way at a time. It may be older than what a later caller has
 * heard of, so all later callers share one more behind it.
 */
export class SharedFetch {
  private readonly sessionNumber = getSessionNumber();
  private running: Promise<boolean> | undefined;
  private next: Promise<boolean> | undefined;
  private retryTimer: ReturnType<typeof setTimeout> | undefined;
  private isAbandoned = false;

  constructor(
    private readonly tag: string,
    private readonly fetch: () => Promise<void>,
    private readonly isWorthRetrying: () => boolean = () => true,
  ) {}

  /** Answers whether it went through. */
  run(): Promise<boolean> {
    if (!this.running) return this.start();
    this.next ??= this.running.then(() => {
      this.next = undefined;
      return this.running ?? this.start();
    });
    return this.next;
  }

  /** The request under way. */
  get pending(): Promise<boolean> | undefined {
    return this.running;
  }

  /** Ends the retries. What is under way or has been asked for still finishes. */
  abandon(): void {
    this.isAbandoned = true;
    clearTimeout(this.retryTimer);
  }

  private async start(): Promise<boolean> {
    if (this.sessionNumber !== getSessionNumber()) return false;
    clearTimeout(this.retryTimer);
    this.running = this.fetch()
      .then(
        () => true,
        (error) => {
          logFailure(this.tag, error);
          if (isPassingFailure(error) && !this.isAbandoned)
            this.retryTimer = setTimeout(() => this.retry(), timeouts.fetchRetry);
          return false;
        },
      )
      .finally(() => {
        this.running = undefined;
      });
    return this.running;
  }

  /** While the socket is down nothing is tried: its next registration fetches anyway. */
  private retry(): void {
    if (getSocketState() === SocketState.REGISTERED && this.isWorthRetrying()) void this.run();
  }
}
