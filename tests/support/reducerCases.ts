import { freeze, type Reducer, type UnknownAction } from "@reduxjs/toolkit";
import { expect, test } from "vitest";

/** Initial fields of the state, the payload, and the fields that must have changed. */
export type ReducerCase<State> = [
  before: { [Field in keyof State]?: unknown },
  payload: unknown,
  changes: { [Field in keyof State]?: unknown },
];

/** One entry for each reducer of the slice, so that a table without one of them does not compile. */
export type ReducerCases<State, Actions> = Record<keyof Actions, ReducerCase<State>[]>;

/** Freezes state and payload, and checks that no other field changes. */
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

/** Returns records with only these ids. */
export const withIds = (...ids: (string | number)[]) => ids.map((id) => ({ id }));
