import type { ActionCreatorWithPayload } from "@reduxjs/toolkit";
import { logFailure } from "@/foundation/logFailure";
import { requestHandlers } from "@/foundation/state/appStore";
import type { RequestCallback, RequestPayload } from "./RequestCallback";

/** Runs `handler` for every such action, also while earlier runs continue. Returns the function that ends it. */
export const watchAction = <Payload>(
  action: Pick<ActionCreatorWithPayload<Payload>, "type" | "match">,
  handler: (payload: Payload) => void | Promise<void>,
): (() => void) =>
  requestHandlers.startListening({
    type: action.type,
    effect: (dispatched) => (action.match(dispatched) ? handler(dispatched.payload) : undefined),
  });

/** For actions of lists. Earlier runs are not cancelled either, because their callers would get no callback. */
export const watchListRequest = watchAction;

/** Runs the work and calls the callbacks. An error, even one thrown by a callback, is passed to `onFailure`. */
export async function runRequest<Answer>(
  tag: string,
  callback: RequestCallback<Answer> | undefined,
  work: () => Promise<Answer>,
): Promise<void> {
  try {
    callback?.onStart?.();
    const answer = await work();
    callback?.onSuccess?.(answer);
  } catch (error) {
    logFailure(tag, error);
    callback?.onFailure?.(error instanceof Error ? error : new Error());
  }
}

/** Handles an action with a request and callbacks. `handler` calls the service and updates the slices. */
export const watchRequest = <Request, Answer>(
  action: ActionCreatorWithPayload<RequestPayload<Request, Answer>>,
  handler: (request: Request) => Promise<Answer>,
): (() => void) =>
  watchAction(action, ({ request, callback }) => runRequest(action.type, callback, () => handler(request)));
