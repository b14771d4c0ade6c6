const SOCKET_ACK_TIMEOUT = 20_000;

/** How long the app waits for the service, in milliseconds. Read them when the wait begins: a test may shorten them. */
const waits = {
  /** For an answer. An upload gets as long again after every step of progress. */
  request: 120_000,
  /** For the service to take note of a sign-out. */
  logout: 5000,
  acknowledgement: SOCKET_ACK_TIMEOUT,
  firstReconnection: 1000,
  longestReconnection: 5000,
  /** Between two looks at whether the socket is open and registered. */
  socketCheck: 5000,
  /**
   * A longer gap between two such looks means that the machine slept. It is above one minute, because that is how
   * seldom the timers of a hidden window may run.
   */
  sleep: 90_000,
  receivedQueue: 300,
  /** Before a fetch of chats or messages that got no answer is first tried again. */
  fetchRetry: 3000,
  /** For the service to take a message, before the next one of its chat goes out regardless. */
  precedingMessage: 10_000,
  /** For the first range of planner items, before the month is shown regardless. */
  plannerPlaceholder: 3000,
};

export type Timeouts = typeof waits;

export const timeouts: Readonly<Timeouts> = waits;

export function shortenTimeouts(shortened: Partial<Timeouts>): void {
  Object.assign(waits, shortened);
}
