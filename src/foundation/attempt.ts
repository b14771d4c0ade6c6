import { logFailure } from "./logFailure";

/** Runs the work and returns whether it succeeded. A failure is logged and never thrown. */
export async function attempt(tag: string, work: () => unknown): Promise<boolean> {
  try {
    await work();
    return true;
  } catch (error) {
    logFailure(tag, error);
    return false;
  }
}
