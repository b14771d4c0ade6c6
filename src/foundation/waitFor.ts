const POLL_INTERVAL_MILLISECONDS = 300;

/** Checks the condition every 300 ms, first after 300 ms, and a last time at the deadline. */
export function waitFor(condition: () => boolean, timeoutMilliseconds = 0): Promise<void> {
  return new Promise((resolve, reject) => {
    const poll = setInterval(() => {
      if (!condition()) return;
      clearInterval(poll);
      clearTimeout(deadline);
      resolve();
    }, POLL_INTERVAL_MILLISECONDS);
    const deadline = setTimeout(() => {
      clearInterval(poll);
      if (condition()) resolve();
      else reject(new Error("Timeout: Condition not met within the specified time"));
    }, timeoutMilliseconds);
  });
}
