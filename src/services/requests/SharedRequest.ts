import { logFailure } from "@/foundation/logFailure";
import { isPassingFailure } from "@/services/http/failureKinds";
import { getSocketState, SocketState } from "@/services/socket/SocketState";
import { retryPause } from "./retryPause";

/** The requests made during one connection of the socket. */
interface Line {
  isAbandoned: boolean;
  failuresInARow: number;
  running?: Promise<boolean>;
  next?: Promise<boolean>;
  retryTimer?: ReturnType<typeof setTimeout>;
}

/**
 * Coalesces calls for the same request. Only one is under way at a time. Its answer may be stale for callers who come
 * later, so they all share one more request after it. A request without an answer is repeated with exponential backoff.
 */
export class SharedRequest {
  private line: Line = { isAbandoned: false, failuresInARow: 0 };

  constructor(
    private readonly tag: string,
    private readonly request: (isAbandoned: () => boolean) => Promise<void>,
    private readonly isWorthRetrying: () => boolean = () => true,
  ) {}

  /** Returns whether the request succeeded. */
  run(): Promise<boolean> {
    const { line } = this;
    if (!line.running) return this.start(line);
    line.next ??= line.running.then(() => {
      line.next = undefined;
      return !line.isAbandoned && (line.running ?? this.start(line));
    });
    return line.next;
  }

  /** The request under way. */
  get pending(): Promise<boolean> | undefined {
    return this.line.running;
  }

  /** After a reconnection, the running request may hang. It may still finish, but the next one does not wait for it. */
  abandon(): void {
    this.line.isAbandoned = true;
    clearTimeout(this.line.retryTimer);
    this.line = { isAbandoned: false, failuresInARow: 0 };
  }

  private start(line: Line): Promise<boolean> {
    clearTimeout(line.retryTimer);
    line.running = this.request(() => line.isAbandoned)
      .then(
        () => {
          line.failuresInARow = 0;
          return true;
        },
        (error) => {
          logFailure(this.tag, error);
          if (isPassingFailure(error) && !line.isAbandoned) {
            line.retryTimer = setTimeout(() => this.retry(), retryPause(line.failuresInARow++));
          }
          return false;
        },
      )
      .finally(() => {
        line.running = undefined;
      });
    return line.running;
  }

  /** Does nothing while the socket is disconnected, because its next registration fetches anyway. */
  private retry(): void {
    if (getSocketState() === SocketState.REGISTERED && this.isWorthRetrying()) void this.run();
  }
}
