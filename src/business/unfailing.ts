/**
 * The operations on the state of businesses get the service's answers unchecked. One that cannot handle an answer
 * changes nothing, so that neither its caller nor the rest of the store fails.
 */
import type { Reducer } from "@reduxjs/toolkit";
import { logFailure } from "@/foundation/logFailure";
import { rootReducer } from "@/foundation/state/appStore";

/** Returns `otherwise` if the work throws. */
export function unfailing<Result>(tag: string, work: () => Result, otherwise: Result): Result {
  try {
    return work();
  } catch (error) {
    logFailure(tag, error);
    return otherwise;
  }
}

/** Adds slices to the store. If one of their operations throws half-way, the former state stays whole. */
export const unfailingSlices = {
  inject({ reducerPath, reducer }: { reducerPath: string; reducer: Reducer }): void {
    rootReducer.inject({
      reducerPath,
      reducer: (state, action) => unfailing(action.type, () => reducer(state, action), state),
    });
  },
};
