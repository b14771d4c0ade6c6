/*
 * Checks the order of work in `installFeatures`: all slices are injected before the first
 * `install` runs.
 */
import { createSlice } from "@reduxjs/toolkit";
import { expect, test } from "vitest";
import { appStore, readState } from "@/foundation/state/appStore";
import { loginSuccess } from "@/foundation/state/authSlice";
import { installFeatures } from "./installFeatures";

test("the slice of a later feature is there before an earlier one starts its work", () => {
  const signIns = createSlice({
    name: "signIns",
    initialState: 0,
    reducers: {},
    extraReducers: (builder) => builder.addCase(loginSuccess, (count) => count + 1),
  });
  const counts: number[] = [];

  function install() {
    counts.push(readState(signIns.selectSlice));
    appStore.dispatch(loginSuccess({ uid: "ann" }));
    counts.push(readState(signIns.selectSlice));
  }
  installFeatures([{ install }, { slices: [signIns] }]);

  // The 0 shows that the later feature's slice already had its state, and the 1 that its reducer
  // received the action dispatched during `install`.
  expect(counts).toEqual([0, 1]);
});
