/*
 * Runs the order reducer on short lists of actions and compares the resulting state with literal
 * values. `after` starts from the initial state in each call, so the cases need no store and
 * cannot influence each other. The cart cases look at keys and prices, while the later tests
 * follow group orders, their messages and the unread badges through several steps. Two tests call
 * the cart line helpers directly, and the last one checks what a sign-in or a sign-out leaves.
 */
import type { UnknownAction } from "@reduxjs/toolkit";
import { expect, test } from "vitest";
import type { MenuOptionGroup, SelectedOption } from "@/business/vocabulary/menus";
import { GroupOrderType } from "@/business/vocabulary/orders";
import { CurrencyCode } from "@/formats/currencies";
import { loginSuccess } from "@/foundation/state/authSlice";
import { LOGOUT } from "@/services/session/actions";
import { checkOptionGroup, linesOf, makeCartKey, OptionCheckResult } from "./cartLines";
import { type OrderState, orderSlice } from "./orderSlice";

const { actions, reducer } = orderSlice;

/**
 * Feeds the actions in order, each to the state the previous one produced. Without actions it
 * returns the initial state.
 */
const after = (...steps: UnknownAction[]): OrderState => steps.reduce(reducer, orderSlice.getInitialState());

/**
 * The price 1.15 is chosen because 1.15 times 3 gives 3.4499999999999997 in binary arithmetic, so
 * the expected 3.45 shows the rounding.
 */
const line = (id: string, businessId?: string, quantity = 1) => ({
  idsCompare: id,
  businessId,
  menu: { id, price: 1.15 },
  quantity,
});

const add = (id: string, businessId?: string, quantity = 1) =>
  actions.setMenuSelectorItem(line(id, businessId, quantity));

/**
 * Three of these come to 0.30000000000000004 without rounding, so an expected 0.3 covers the
 * options' part of the price too.
 */
const egg = (quantity: number): SelectedOption => ({ id: "egg", option_id: "toppings", price: 0.1, quantity });

// The last column maps the remaining cart keys to their prices. Setting a key again replaces its
// quantity instead of adding to it: 3, then 2, costs 2.3. Emptying business "a" also takes line
// "3", which names no business.
test.each<[string, UnknownAction[], Record<string, number>]>([
  ["a line's price is rounded", [add("1", "a", 3)], { 1: 3.45 }],
  ["a key holds one line", [add("1", "a", 3), add("1", "a", 2)], { 1: 2.3 }],
  [
    "options count",
    [actions.setMenuSelectorItem({ ...line("1"), menu: { id: "1" }, selectedOptions: [egg(3)] })],
    { 1: 0.3 },
  ],
  ["no quantity removes", [add("1"), add("2"), add("1", "a", 0), add("2", "a", -1)], {}],
  ["no item changes nothing", [add("1"), actions.setMenuSelectorItem({ idsCompare: "1", quantity: 0 })], { 1: 1.15 }],
  ["one line leaves", [add("1"), add("12"), actions.removeMenuSelectorItem("1")], { 12: 1.15 }],
  [
    "emptying spares other businesses",
    [add("1", "a"), add("2", "b"), add("3"), actions.removeAllMenuSelected("a")],
    { 2: 1.15 },
  ],
  ["emptying without a business", [add("1", "a"), add("2", "b"), actions.removeAllMenuSelected()], {}],
])("the cart: %s", (_, steps, prices) => {
  const lines = Object.entries(after(...steps).menuSelected);
  expect(Object.fromEntries(lines.map(([key, { price }]) => [key, price]))).toEqual(prices);
});

// The first two keys come from equal arguments and must still differ, or the second addition would
// overwrite the first. Item "12" guards against matching by a bare prefix.
test("each addition with options is a line of its item, and of no item whose id it only begins with", () => {
  const keys = [makeCartKey("1", [{ id: "size" }]), makeCartKey("1", [{ id: "size" }]), makeCartKey("12", [])];
  const lines = Object.values(after(...keys.map((key) => add(key))).menuSelected);
  expect(linesOf(lines, "1").map(({ idsCompare }) => idsCompare)).toEqual(keys.slice(0, 2));
  expect(linesOf(lines, "12")).toHaveLength(1);
});

// A total of 0 sets no upper limit. Quantities count, not entries: one entry of 3 exceeds a total
// of 2. A required group is not satisfied by an option of another group.
test.each<[Partial<MenuOptionGroup>, SelectedOption[], OptionCheckResult]>([
  [{ total_options: 0 }, [egg(1)], OptionCheckResult.VALIDATED_EQUAL],
  [{ total_options: 2 }, [egg(3)], OptionCheckResult.INVALIDATE_GREATER],
  [{ total_options: 2 }, [egg(1)], OptionCheckResult.VALIDATED_LESS],
  [{ is_required: true }, [{ ...egg(1), option_id: "size" }], OptionCheckResult.INVALIDATE_LESS],
])("the option group %j with %j is %s", (group, chosen, result) => {
  expect(checkOptionGroup({ id: "toppings", ...group }, chosen)).toBe(result);
});

// The null entry must be skipped, and `type: undefined` must not erase the stored type.
test("a partial group order erases nothing", () => {
  const full = { id: "g", type: GroupOrderType.STAY, business: { id: "a", name: "Maru" } };
  const { groupOrders } = after(
    actions.insertOrUpdateGroups([full, null, { id: "h" }]),
    actions.insertOrUpdateGroups([{ id: "g", type: undefined }]),
    actions.insertOrUpdateGroups([{ id: "g", business: { id: "a", currency: CurrencyCode.USD } }]),
    actions.removeGroup("h"),
  );
  expect(groupOrders).toEqual({ g: { ...full, business: { ...full.business, currency: "USD" } } });
});

test("the messages of a group order stand newest first, each once", () => {
  const message = (id: number, day: number) => ({ id, group_order_id: "g", created_at: `2026-01-0${day}` });
  // Message 1 arrives again with a later day, so it replaces its old copy and moves ahead of
  // message 3.
  const steps = [
    actions.insertOrUpdateMessageOrders({ newMessages: [message(1, 1), message(2, 3), message(3, 2)] }),
    actions.insertOrUpdateMessageOrders({ newMessages: [message(1, 4)] }),
    actions.removeMessageOrder({ groupId: "g", orderId: 2 }),
  ];
  expect(after(...steps).orders).toEqual({ g: [message(1, 4), message(3, 2)] });
  const replacing = actions.insertOrUpdateMessageOrders({ newMessages: [message(5, 1)], isOverriding: true });
  expect(after(...steps, replacing).orders).toEqual({ g: [message(5, 1)] });
});

test.each([
  [false, { a: 1, b: 2 }],
  [true, { b: 2 }],
])("with isOverride %s the staff's badges become %j, and the customer's are replaced", (isOverride, staff) => {
  // The second response has no customer badges, which empties the stored ones in both rows.
  const state = after(
    actions.updateKioskBadge({ response: { customer_badge: { a: 1 }, staff_badge: { a: 1 } } }),
    actions.updateKioskBadge({ response: { staff_badge: { b: 2 } }, isOverride }),
  );
  expect([state.customerUnreadBadges, state.staffUnreadBadges]).toEqual([{}, staff]);
});

test("a sign-in keeps both selections and nothing else, a sign-out nothing", () => {
  const selections = [add("1"), actions.setUtilitiesSelectorItem(line("21"))];
  const visit = [
    actions.insertOrUpdateGroups([{ id: "g" }]),
    actions.updateMenuGroup({ businessId: "a", menuGroup: {} }),
  ];
  // Shows that the visit does store something, so the comparisons below cannot pass on an empty
  // state.
  expect(after(...visit).menuGroup).toEqual({ a: {} });
  expect(after(...selections, ...visit, loginSuccess({ uid: "mina" }))).toEqual(after(...selections));
  expect(after(...selections, ...visit, LOGOUT())).toEqual(after());
  expect(after(...selections, actions.removeUtilitiesMenuSelected())).toEqual(after(add("1")));
});
