/*
 * Feeds malformed payloads to the operations of both business slices and checks that nothing is
 * thrown and no half-finished change remains. Action creators are called as well as reducers,
 * since some prepare their payload before the dispatch.
 */
import { expect, test, vi } from "vitest";
import { appStore, readState } from "@/foundation/state/appStore";
import { clientSlice } from "./client/clientSlice";
import { ownerSlice } from "./owner/ownerSlice";

const FIELDS = ["response", "request", "data", "list", "business", "businessId", "business_id", "booking_times"];
/**
 * A null differs from a missing field: default values replace only undefined, so null reaches the
 * code behind them.
 */
const nulls = Object.fromEntries(FIELDS.map((field) => [field, null]));

test.each([
  [undefined],
  [null],
  [{}],
  [[null]],
  [nulls],
  [{ ...nulls, businessId: "b", business_id: "b", response: 1 }],
])("no operation fails with the payload %j", (payload) => {
  // Keeps the expected warnings out of the test output.
  vi.spyOn(console, "warn").mockReturnValue();
  for (const create of Object.values({ ...ownerSlice.actions, ...clientSlice.actions })) {
    appStore.dispatch((create as (payload: unknown) => { type: string })(payload));
  }
});

test("an operation that throws half-way leaves the former state whole", () => {
  vi.spyOn(console, "warn").mockReturnValue();
  const storeMenu = (id: string, category: object[]) => {
    appStore.dispatch(ownerSlice.actions.fetchAllGroupMenuSuccess({ response: { all: [{ id }], category } as never }));
    return Object.keys(readState(ownerSlice.selectSlice).menu);
  };
  expect(storeMenu("soup", [])).toEqual(["soup"]);
  // The null item makes the operation throw, so "soup" has to survive and "rice" must not appear.
  expect(storeMenu("rice", [{ id: "c", menu_items: [null] }])).toEqual(["soup"]);
});
