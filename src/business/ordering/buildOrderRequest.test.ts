/*
 * Checks which input fields reach the request for each action, and how cart lines become ordered
 * items. The comparisons are strict, so a key that is present but undefined fails too.
 */
import { expect, test } from "vitest";
import { OrderAction } from "@/business/vocabulary/orders";
import { buildOrderRequest, mapMenuSizeToOrderMenuListRequest } from "./buildOrderRequest";

/**
 * buildOrderRequest sets both flags to true when the input lacks them, so they are expected in
 * rows that never mention them.
 */
const POINTS = { has_use_points: true, has_use_personal_points: true };

// In the ORDER row the empty order_data and benefit_data disappear; in the STAY row false and null
// are values and stay.
test.each([
  [
    OrderAction.ORDER,
    { group_order_id: "g", order_data: [], benefit_data: {}, table_id: "of another action" },
    { group_order_data: { ...POINTS, group_order_id: "g" } },
  ],
  [
    OrderAction.STAY,
    { has_use_points: false, has_use_personal_points: false, note: null, table_id: "t" },
    { stay_data: { has_use_points: false, has_use_personal_points: false, note: null, table_id: "t" } },
  ],
  [OrderAction.BENEFIT, { benefit_data: { id: 1 } }, { benefit_data: { ...POINTS, benefit_data: { id: 1 } } }],
  ["UNKNOWN" as OrderAction, { business_id: "a" }, {}],
])("the request for %s", (action, input, part) => {
  expect(buildOrderRequest(action, input)).toStrictEqual({ action, ...part });
});

test("an ordered option goes by its own id, not by that of its group", () => {
  const line = { idsCompare: "", quantity: 2, price: 0 };
  const lines = [
    { ...line, originMenu: { id: "1" }, selected_options: [] },
    { ...line, originMenu: { id: "2" }, selected_options: [{ id: "egg", option_id: "toppings", quantity: 1 }] },
  ];
  expect(mapMenuSizeToOrderMenuListRequest(lines)).toStrictEqual([
    { menu_item_id: "1", quantity: 2 },
    { menu_item_id: "2", quantity: 2, selected_options: [{ option_id: "egg", quantity: 1 }] },
  ]);
});
