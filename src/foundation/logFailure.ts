import { SessionEndedError } from "./SessionEndedError";

/** `tag` names the operation; `ids` say what it worked on. What a sign-out interrupted is no failure and not logged. */
export function logFailure(tag: string, error: unknown, ...ids: string[]): void {
  if (!(error instanceof SessionEndedError)) console.warn(`${tag} Error`, ...ids, error);
}
