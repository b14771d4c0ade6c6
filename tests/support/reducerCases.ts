import { freeze, type Reducer, type UnknownAction } from "@reduxjs/toolkit";
import { expect, test } from "vitest";

/** The fields of the state before, the payload, and the fields that differ afterwards. */
export type ReducerCase<State> = [
  before: { [Field in keyof State]?: unknown },
  payload: unknown,
  changes: { [Field in keyof State]?: unknown },
];

/** A table that leaves out one of the slice's reducers does not compile. */
export type ReducerCases<State, Actions> = Record<keyof Actions, ReducerCase<State>[]>;

/** State and payload are frozen, as the store and the service's records are, and no other field may change. */
export function testReducers<State extends object, Actions extends Record<string, (payload: never) => UnknownAction>>(
  slice: { reducer: Reducer<State>; getInitialState(): State; actions: Actions },
  cases: NoInfer<ReducerCases<State, Actions>>,
): void {
  test.each(Object.entries(slice.actions))("%s", (name, createAction) => {
    expect(cases[name]).not.toHaveLength(0);
    for (const [before, payload, changes] of cases[name] ?? []) {
      const state = freeze({ ...slice.getInitialState(), ...before }, true);
      const action = createAction(freeze(payload, true) as never);
      expect(slice.reducer(state, action), JSON.stringify(payload)).toEqual({ ...state, ...changes });
    }
  });
}

/** Records that hold nothing but these ids. */
export const withIds = (...ids: (string | number)[]) => ids.map((id) => ({ id }));
