import { logFailure } from "@/foundation/logFailure";
import { isPassingFailure } from "@/services/http/failureKinds";
import { getSocketState, SocketState } from "@/services/socket/SocketState";
import { timeouts } from "@/services/timeouts";

/** Each pause is twice the one before, until it is this many times the first. */
const LONGEST_PAUSE_FACTOR = 16;

/** What has been asked for on one line of the socket. */
interface Line {
  isAbandoned: boolean;
  failuresInARow: number;
  running?: Promise<boolean>;
  next?: Promise<boolean>;
  retryTimer?: ReturnType<typeof setTimeout>;
}

/**
 * A request that many ask for at once. One is under way at a time. It may be older than what a later caller has heard
 * of, so all later callers share one more behind it. One that gets no answer is repeated, with
 * exponential backoff.
 */
export class SharedRequest {
  private line: Line = { isAbandoned: false, failuresInARow: 0 };

  constructor(
    private readonly tag: string,
    private readonly request: (isAbandoned: () => boolean) => Promise<void>,
    private readonly isWorthRetrying: () => boolean = () => true,
  ) {}

  /** Returns whether it went through. */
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

  /** The one under way may hang on a dead line: it still finishes, but the next does not wait for it. */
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
            const factor = Math.min(2 ** line.failuresInARow++, LONGEST_PAUSE_FACTOR);
            line.retryTimer = setTimeout(() => this.retry(), timeouts.fetchRetry * factor);
          }
          return false;
        },
      )
      .finally(() => {
        line.running = undefined;
      });
    return line.running;
  }

  /** While the socket is down nothing is tried: its next registration asks anyway. */
  private retry(): void {
    if (getSocketState() === SocketState.REGISTERED && this.isWorthRetrying()) void this.run();
  }
}
