/**
 * A request action is made and bound in one step. The build drops a module that is imported for its bindings alone,
 * so whoever can dispatch an action must have loaded its handler by that very import.
 */
import { createAction } from "@reduxjs/toolkit";
import { pickFields } from "@/foundation/recordFields";
import type { RequestCallback } from "./RequestCallback";
import { runRequest, watchAction } from "./watchRequest";

interface Variation<Fields, Answer> {
  /** Fills the slices after `onSuccess`, which still sees them as they were. */
  afterCallback?(answer: Answer, fields: Fields): void;
  skipsOnStart?: boolean;
}

/** The payload holds `Fields` beside its callbacks. `handle` calls the service and fills the slices. */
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

/** One plain call, which sends the payload's `request` as it is. */
export const sendingRequest = <Request, Answer>(type: string, operation: (request: Request) => Promise<Answer>) =>
  defineRequest(type, ({ request }: { request: Request }) => operation(request));

/** One plain call, which sends these fields of the payload and no others. */
export const sendingFields = <Request extends object, Answer>(
  type: string,
  operation: (request: Request) => Promise<Answer>,
  names: readonly (keyof NoInfer<Request>)[],
) => defineRequest(type, (fields: Request) => operation(pickFields(fields, names) as Request));
