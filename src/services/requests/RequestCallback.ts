/** The callbacks of a request action. */
export interface RequestCallback<Answer = unknown> {
  onStart?(): void;
  onSuccess?(answer: Answer): void;
  /** The error's message can be shown to the user. */
  onFailure?(error: Error): void;
}

export interface RequestPayload<Request, Answer> {
  request: Request;
  callback?: RequestCallback<Answer>;
}
