const SOCKET_ACK_TIMEOUT = 20_000;

/** Waiting times in milliseconds. Read them when the wait begins, because a test may shorten them. */
const waits = {
  /** For an answer. In an upload, it restarts with every progress. */
  request: 120_000,
  /** For the service to confirm a sign-out. */
  logout: 5000,
  acknowledgement: SOCKET_ACK_TIMEOUT,
  firstReconnection: 1000,
  longestReconnection: 5000,
  /** Between two checks whether the socket is open and registered. */
  socketCheck: 5000,
  /**
   * A longer gap between two such checks means that the computer has slept. It must be more than one minute, because
   * timers in a hidden window may run only once per minute.
   */
  sleep: 90_000,
  receivedQueue: 300,
  /** Before the first retry of a fetch of chats or messages without an answer. */
  fetchRetry: 3000,
  /** For the service to accept a message. Then the chat's next message is sent all the same. */
  precedingMessage: 10_000,
  /** For the first range of planner items. Then the month is shown all the same. */
  plannerPlaceholder: 3000,
};

export type Timeouts = typeof waits;

export const timeouts: Readonly<Timeouts> = waits;

export function shortenTimeouts(shortened: Partial<Timeouts>): void {
  Object.assign(waits, shortened);
}
