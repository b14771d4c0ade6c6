import { timeouts } from "@/services/timeouts";

/** The pauses double until they are this many times the first one. */
const LONGEST_PAUSE_FACTOR = 16;

/** Returns how long to wait, in milliseconds, before a request without an answer is sent again. */
export const retryPause = (earlierFailures: number): number =>
  timeouts.fetchRetry * Math.min(2 ** earlierFailures, LONGEST_PAUSE_FACTOR);
