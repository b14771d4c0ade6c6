/*
 * Runs single address actions through the profile reducer, all from the same starting list, and
 * compares each outcome as a short text in which an asterisk marks the default address.
 */
import type { Action } from "@reduxjs/toolkit";
import { expect, test } from "vitest";
import { createAddressSuccess, deleteAddressSuccess, profileSlice, updateAddressSuccess } from "./profileSlice";

/**
 * In the notation of the cases this list reads "1* 2"; the second address has no flag at all.
 */
const before = { profile: {}, profileWithPhone: {}, addressList: [{ id: "1", is_default: true }, { id: "2" }] };

test.each<[string, Action, string]>([
  ["a new default address is the only one", createAddressSuccess({ id: "3", is_default: true }), "1 2 3*"],
  ["a new plain address leaves the default", createAddressSuccess({ id: "3" }), "1* 2 3"],
  ["an address that becomes the default keeps its place", updateAddressSuccess({ id: "2", is_default: true }), "1 2*"],
  ["an unknown address takes the default from nobody", updateAddressSuccess({ id: "9", is_default: true }), "1* 2"],
  ["a numeric id matches its text", deleteAddressSuccess({ address_id: 2 }), "1*"],
  ["deleting an unknown address deletes no other", deleteAddressSuccess({ address_id: "9" }), "1* 2"],
])("%s", (_, action, after) => {
  // The reducer returns a new state and leaves `before` unchanged, so the cases can share it in
  // any order.
  const { addressList } = profileSlice.reducer(before, action);
  expect(addressList.map(({ id, is_default }) => (is_default ? `${id}*` : id)).join(" ")).toBe(after);
});
