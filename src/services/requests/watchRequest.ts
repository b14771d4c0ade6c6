import type { ActionCreatorWithPayload } from "@reduxjs/toolkit";
import { logFailure } from "@/foundation/logFailure";
import { requestHandlers } from "@/foundation/state/appStore";
import type { RequestCallback, RequestPayload } from "./RequestCallback";

/** Runs `handler` for every such action, side by side with earlier runs. Returns the function that ends it. */
export const watchAction = <Payload>(
  action: Pick<ActionCreatorWithPayload<Payload>, "type" | "match">,
  handler: (payload: Payload) => void | Promise<void>,
): (() => void) =>
  requestHandlers.startListening({
    type: action.type,
    effect: (dispatched) => (action.match(dispatched) ? handler(dispatched.payload) : undefined),
  });

/** For the actions of lists. They too run side by side: dropping one would leave its caller without a callback. */
export const watchListRequest = watchAction;

/** Does the work between the callbacks. Whatever throws, a callback too, ends in `onFailure`. */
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

/** Binds an action that carries a request and callbacks. `handler` calls the service and fills the slices. */
export const watchRequest = <Request, Answer>(
  action: ActionCreatorWithPayload<RequestPayload<Request, Answer>>,
  handler: (request: Request) => Promise<Answer>,
): (() => void) =>
  watchAction(action, ({ request, callback }) => runRequest(action.type, callback, () => handler(request)));
