import { SessionEndedError } from "@/database/session/sessionNumber";

/** What a sign-out has cut off did not fail. */
export function logFailure(tag: string, error: unknown): void {
  if (!(error instanceof SessionEndedError)) console.warn(`${tag} Error`, error);
}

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
