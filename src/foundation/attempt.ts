import { logFailure } from "./logFailure";

/** For operations that never reject. Answers whether the work went through. */
export async function attempt(tag: string, work: () => unknown): Promise<boolean> {
  try {
    await work();
    return true;
  } catch (error) {
    logFailure(tag, error);
    return false;
  }
}
