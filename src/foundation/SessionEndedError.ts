/** Ends whatever was under way when its session ended. Its message is empty: there is nothing to tell the user. */
export class SessionEndedError extends Error {
  override name = "SessionEndedError";
}
