/**
 * Defines a request action together with its handler. They must be in the same module: the bundler drops modules that
 * are imported only for their side effects, and an action without a handler would do nothing.
 */
import { createAction } from "@reduxjs/toolkit";
import { pickFields } from "@/foundation/recordFields";
import type { RequestCallback } from "./RequestCallback";
import { runRequest, watchAction } from "./watchRequest";

interface Variation<Fields, Answer> {
  /** Updates the slices after `onSuccess`, for callbacks that need the previous state. */
  afterCallback?(answer: Answer, fields: Fields): void;
  skipsOnStart?: boolean;
}

/** The payload contains `Fields` and the callbacks. `handle` calls the service and updates the slices. */
export function defineRequest<Fields extends object, Answer>(
  type: string,
  handle: (fields: Fields) => Promise<Answer>,
  { afterCallback, skipsOnStart }: NoInfer<Variation<Fields, Answer>> = {},
) {
  type Payload = Fields & { callback?: RequestCallback<Answer> };
  const action = createAction(type, (payload: Payload) => ({ payload }));

  watchAction<Payload>(action, (payload) => {
    const { callback, ...rest } = { ...payload };
    const fields = rest as Fields;
    const reports: RequestCallback<Answer> = {
      onStart: () => skipsOnStart || callback?.onStart?.(),
      onSuccess(answer) {
        callback?.onSuccess?.(answer);
        afterCallback?.(answer, fields);
      },
      onFailure: (error) => callback?.onFailure?.(error),
    };
    return runRequest(type, reports, () => handle(fields));
  });
  return action;
}

/** An action that only sends the payload's `request`. */
export const sendingRequest = <Request, Answer>(type: string, operation: (request: Request) => Promise<Answer>) =>
  defineRequest(type, ({ request }: { request: Request }) => operation(request));

/** An action that only sends the named fields of the payload. */
export const sendingFields = <Request extends object, Answer>(
  type: string,
  operation: (request: Request) => Promise<Answer>,
  names: readonly (keyof NoInfer<Request>)[],
) => defineRequest(type, (fields: Request) => operation(pickFields(fields, names) as Request));
