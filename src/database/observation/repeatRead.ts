const FIRST_PAUSE = 100;
const LONGEST_PAUSE = 5000;

/** Repeats `attempt` with growing pauses until it returns true: after a failed read, it is unknown what is stored. */
export async function repeatRead(attempt: () => Promise<boolean>): Promise<void> {
  for (let pause = FIRST_PAUSE; !(await attempt()); pause = Math.min(2 * pause, LONGEST_PAUSE)) {
    await new Promise((resolve) => setTimeout(resolve, pause));
  }
}
