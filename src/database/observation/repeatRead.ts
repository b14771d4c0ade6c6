const FIRST_PAUSE = 100;
const LONGEST_PAUSE = 5000;

/** Tries until `attempt` returns true, with growing pauses. A read that failed says nothing about what is stored. */
export async function repeatRead(attempt: () => Promise<boolean>): Promise<void> {
  for (let pause = FIRST_PAUSE; !(await attempt()); pause = Math.min(2 * pause, LONGEST_PAUSE)) {
    await new Promise((resolve) => setTimeout(resolve, pause));
  }
}
