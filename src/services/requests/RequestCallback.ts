/** How a request action reports back to whoever dispatched it. */
export interface RequestCallback<Answer = unknown> {
  onStart?(): void;
  onSuccess?(answer: Answer): void;
  /** The error's message is ready to be shown. */
  onFailure?(error: Error): void;
}

export interface RequestPayload<Request, Answer> {
  request: Request;
  callback?: RequestCallback<Answer>;
}
