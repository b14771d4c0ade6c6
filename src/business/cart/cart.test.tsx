/*
 * Tests the cart from the steppers and the sheets up to the route or the request that an order
 * ends in. Before each test the sample businesses are loaded through the service and put into the
 * store, and the helpers then find items, fill the cart and press buttons by their accessible
 * names. Most checks look at the store, the topmost route or the focus, so they hold for the parts
 * working together rather than for a single component.
 */
import { hotel, restaurant, wholesaler } from "@local/service/sample/sampleBusinesses";
import { act, screen, within } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { getTopRoute, renderInWindow, setUpOrderingSession } from "@tests/support/orderingSession";
import { beforeEach, expect, test, vi } from "vitest";
import { clientGetBusinessDetailSuccess } from "@/business/client/clientSlice";
import { ChooseMenuQuantity } from "@/business/menu/ChooseMenuQuantity";
import {
  selectMenuSelected,
  selectUtilitiesSelected,
  setMenuSelectorItem,
  updateMenuGroup,
} from "@/business/ordering/orderSlice";
import type { Business, BusinessCategory } from "@/business/vocabulary/businesses";
import { appStore, readState } from "@/foundation/state/appStore";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { navigate } from "@/kit/navigation/navigation";
import { type ParametersOfRoute, RouteName } from "@/kit/navigation/RouteName";
import { BusinessClientService } from "@/services/api/BusinessClientService";
import { MenuCartBar } from "./MenuCartBar";
import { getKioskOrderTypeOptions } from "./orderTypeOptions";

const session = setUpOrderingSession();

/**
 * Filled before each test, so findItem works inside a test but would throw in a test.each table,
 * which is evaluated earlier.
 */
let businesses: Business[] = [];
beforeEach(async () => {
  // Promise.all keeps the order of the list. Tests below rely on it when they take businesses[0]
  // for the restaurant and businesses[2] for the hotel.
  businesses = await Promise.all(
    [restaurant, wholesaler, hotel].map(({ id }) =>
      BusinessClientService.clientGetDetailBusiness({ business_id: id, return_all: true }),
    ),
  );
  for (const business of businesses) {
    appStore.dispatch(clientGetBusinessDetailSuccess(business));
    appStore.dispatch(updateMenuGroup({ businessId: business.id, menuGroup: business.menu }));
  }
});

function findItem(itemId: string) {
  // The defaults let a business without a menu or categories be passed over instead of failing.
  for (const { id: businessId, menu: { category_data = [] } = {} } of businesses) {
    const menu = category_data.flatMap(({ menu_items = [] }) => menu_items).find(({ id }) => id === itemId);
    if (menu) return { businessId, menu };
  }
  // Throwing makes a wrong id fail here, with its name, and not later as an empty cart.
  throw new Error(`No business has the item ${itemId}`);
}

/**
 * These lines have no options, and the item's id alone serves as idsCompare, which later checks
 * look for.
 */
const addToCart = (id: string, quantity = 1) =>
  appStore.dispatch(setMenuSelectorItem({ ...findItem(id), idsCompare: id, quantity }));

/**
 * Covers the lines of all businesses, so a test can also see that the lines of another one were
 * left alone.
 */
const cart = () => Object.values(readState(selectMenuSelected));
/**
 * Waits for the button to appear, which is needed for sheets and modals that open with a delay.
 */
const button = (name: string) => screen.findByRole<HTMLButtonElement>("button", { name });
const press = async (name: string) => userEvent.click(await button(name));

/** Finds the button in the topmost view that shows the item. */
const stepperButton = (counted: string, name = "One more") =>
  within(screen.getAllByRole("group", { name: counted }).at(-1) ?? document.body).getByRole<HTMLButtonElement>(
    "button",
    { name },
  );

test("options are chosen within their limits, and follow the quantity of their line", async () => {
  renderInWindow(<ChooseMenuQuantity {...findItem("2")} />);
  await userEvent.click(stepperButton("Bibimbap"));
  const add = await button("Add to cart");
  await userEvent.click(stepperButton("Tofu"));
  await userEvent.click(stepperButton("Tofu"));
  // Two portions of Tofu use up the limit, so Fried egg can no longer be raised. Adding stays
  // disabled until a size is chosen too.
  expect([add.disabled, stepperButton("Fried egg").disabled]).toEqual([true, true]);
  expect(screen.queryByRole("group", { name: "Beef" })).toBeNull();
  await userEvent.click(stepperButton("Large"));
  await userEvent.click(add);

  const quantities = () =>
    cart().map((line) => [line.quantity, line.selected_options?.map(({ quantity }) => quantity), line.price]);
  // The expected prices in this test fit 13,000 for the item with Large and 1,500 for each Tofu:
  // here 13,000 + 2 × 1,500 = 16,000.
  expect(quantities()).toEqual([[1, [1, 2], 16_000]]);

  act(() => modalManager.open(ModalName.CLIENT_EDIT_MENU_SIZE_MODAL, findItem("2")));
  await press("Edit options");
  const update = await button("Update cart");
  // Tofu goes from 2 to 1, the second Bibimbap raises it to 2 again along with Large, and the last
  // step takes it back to 1.
  await userEvent.click(stepperButton("Tofu", "One less"));
  await userEvent.click(stepperButton("Bibimbap"));
  await userEvent.click(stepperButton("Tofu", "One less"));
  await userEvent.click(update);
  // The quantities of options count for the whole line and not for each piece: 2 × 13,000 + 1 ×
  // 1,500 = 27,500.
  expect(quantities()).toEqual([[2, [2, 1], 27_500]]);

  await userEvent.click(stepperButton("Bibimbap", "One less"));
  // One piece less takes away one Large but leaves the single Tofu: 13,000 + 1,500 = 14,500.
  expect(quantities()).toEqual([[1, [1, 1], 14_500]]);
  await userEvent.click(stepperButton("Bibimbap", "One less"));
  // Lowering a quantity of 1 removes the line instead of keeping it at 0.
  expect(cart()).toEqual([]);
});

test("the keyboard stays in a stepper whose minus has gone", async () => {
  addToCart("1");
  // A line of another item, to show that the key press below does not touch it.
  addToCart("12", 5);
  renderInWindow(<ChooseMenuQuantity {...findItem("1")} />);
  // Tab reaches the minus button first, and Enter lowers the quantity from 1 to 0, which makes
  // that very button disappear.
  await userEvent.keyboard("{Tab}{Enter}");
  expect(cart()).toMatchObject([{ idsCompare: "12", quantity: 5 }]);
  // The focus has to move on to the plus button of the same stepper.
  expect(document.activeElement).toBe(stepperButton("Kimchi stew"));
});

test("the cart shows and empties the lines of its business, in their currency", async () => {
  addToCart("31", 2);
  // Belongs to the restaurant, so it must neither be listed in the wholesaler's cart nor be
  // removed with it.
  addToCart("12");
  renderInWindow();
  act(() => modalManager.open(ModalName.CLIENT_CART_DETAIL, { businessId: wholesaler.id }));
  // No currency is passed when the sheet is opened, so the sheet has to find the one of the
  // business itself.
  expect((await screen.findByRole("status", { name: "Total" })).textContent).toBe("đ 900,000");
  expect(screen.getAllByRole("listitem")).toHaveLength(1);
  await press("Empty cart");
  expect(cart()).toMatchObject([{ idsCompare: "12" }]);
});

test("the focus of a line that is lowered to nothing goes to the next one, and in the end stays in the cart", async () => {
  for (const id of ["1", "3", "12"]) addToCart(id);
  renderInWindow();
  act(() => modalManager.open(ModalName.CLIENT_CART_DETAIL, { businessId: restaurant.id }));
  await button("Empty cart");
  const focused = () => document.activeElement?.closest("[role=listitem]")?.textContent;
  // The first round lowers item 1 and leaves 3 and 12; the second lowers item 12 and leaves 3.
  for (const rest of [["3", "12"], ["3"]]) {
    stepperButton(findItem(rest.length === 2 ? "1" : "12").menu.name ?? "", "One less").focus();
    await userEvent.keyboard("{Enter}");
    expect(cart().map(({ idsCompare }) => idsCompare)).toEqual(rest);
    // Item 3 is expected both times. First it moves up into the freed place 0; then place 1 is
    // gone and the focus falls back to the last remaining row.
    expect(focused()).toContain(findItem("3").menu.name);
  }
  // The focus is on the quantity input of the last line, so one step back leads to its minus
  // button.
  await userEvent.tab({ shift: true });
  await userEvent.keyboard("{Enter}");
  // With no line left, the focus has to stay inside the dialog, where the list itself takes it.
  expect([cart(), screen.getByRole("dialog").contains(document.activeElement)]).toEqual([[], true]);
});

// The middle column holds properties of the bar that go through the sheet to its inner bar. The
// two rows differ in isBookingNow, and that leads to a different route.
test.each([
  ["a stay", { tableData: { id: "table-1" } }, { name: RouteName.KIOSK_PRE_PAYMENT_SCREEN }],
  ["a booking", { tableData: { id: "room-101" }, isBookingNow: true }, { name: RouteName.CLIENT_BOOKING_CREATE }],
])("the cart orders for %s like the bar that has opened it", async (_, bar, route) => {
  addToCart("41", 3);
  renderInWindow();
  act(() => modalManager.open(ModalName.CLIENT_CART_DETAIL, { businessId: hotel.id, ...bar }));
  await press("Order");
  // Polled, because the route may change only some time after the press.
  await expect.poll(getTopRoute).toMatchObject(route);
  expect(screen.queryByRole("dialog")).toBeNull();
});

// The order of the areas matters: 007 before 008 gives two kinds, while 008 before 007 gives all
// three, as does a missing list. The kinds themselves keep the same order in each row.
test.each([
  [["008"], ["SHIPPING"]],
  [
    ["007", "008"],
    ["TAKE_AWAY", "SHIPPING"],
  ],
  [
    ["008", "007"],
    ["AT_STORE", "TAKE_AWAY", "SHIPPING"],
  ],
  [["002", "005"], ["AT_STORE"]],
  [undefined, ["AT_STORE", "TAKE_AWAY", "SHIPPING"]],
])("the areas %j are served as %j", (areas, kinds) => {
  expect(getKioskOrderTypeOptions(areas as BusinessCategory[] | undefined).map(({ type }) => type)).toEqual(kinds);
});

test("the choice of a serving kind goes on when the cart, and its bar, have closed", async () => {
  addToCart("3");
  renderInWindow();
  // isInWorkingTime is not given, and the popup treats that as closed.
  act(() => modalManager.open(ModalName.CLIENT_CART_DETAIL, { businessId: restaurant.id, needShowModalAction: true }));
  await press("Order");
  await screen.findByText("Closed now. Opening hours: 11:00~15:00, 17:00~22:00");
  // In the order AT_STORE, TAKE_AWAY, SHIPPING: only the first can be chosen and is therefore
  // preselected, so no card has to be pressed before going on. Shipping is ruled out by the
  // working time alone.
  expect(screen.getAllByRole<HTMLButtonElement>("radio").map(({ disabled }) => disabled)).toEqual([false, true, true]);
  // Two confirmations are needed before the route changes, and press looks up its button anew for
  // each.
  await press("Continue");
  await press("Continue");
  await expect.poll(getTopRoute).toMatchObject({ params: { previewRequest: { action: "AT_STORE" } } });
});

// The first row passes a closed store and lets requests through. The second passes an open one but
// drops the request for the working time, so the failure itself has to be reported.
test.each([
  ["is closed", false, () => {}, /The store is closed/],
  ["cannot be reached", true, () => session.steer.drop("client/business-working-time"), /Cannot connect/],
])("a wholesaler that %s says so", async (_, isInWorkingTime, steer, name) => {
  addToCart("31");
  steer();
  renderInWindow(<MenuCartBar businessId={wholesaler.id} needShowModalAction isInWorkingTime={isInWorkingTime} />);
  await press("Order");
  await screen.findByRole("alertdialog", { name });
  // An alertdialog does not match the role dialog, so this checks that the popup with the serving
  // kinds has not opened beside the alert.
  expect(screen.queryByRole("dialog")).toBeNull();
});

test("a booking without a room asks for one, and goes on with it", async () => {
  addToCart("41", 3);
  // The empty tableData has no id, which is what makes the order ask for a room first.
  renderInWindow(<MenuCartBar businessId={hotel.id} tableData={{}} isBookingNow minimumDeposit={3.45} />);
  await press("Order");
  // The selection screen gets its handler as a route parameter. The test calls that handler
  // directly in place of a press on a room.
  const choice = getTopRoute()?.params as ParametersOfRoute<RouteName.PRODUCT_SELECT_BOOKING_SCREEN>;
  act(() => choice.didSelectedItem({ id: "room-101", business: businesses[2] }));
  // The expected totalPrice is the minimum deposit that the bar was given.
  expect(getTopRoute()).toMatchObject({
    name: RouteName.CLIENT_BOOKING_CREATE_NEW,
    params: { productId: "room-101", totalPrice: 3.45, is_pre_payment: false },
  });
});

test("chosen utilities outlast a refusal, but not their modal", async () => {
  const callback = vi.fn();
  // The callback is part of the modal's properties, and the last check counts its calls over both
  // attempts.
  const table = { businessId: restaurant.id, groupId: businesses[0]?.group_order_id ?? "", callback };
  const open = () => act(() => modalManager.open(ModalName.FREE_UTILITY_MENU_MODAL, table));
  renderInWindow();
  open();
  await button("Call staff");
  expect(screen.queryByRole("group", { name: "Apron" })).toBeNull();
  // Two clicks choose two portions, which appear again in the request and in the text about the
  // selection.
  await userEvent.dblClick(stepperButton("Water"));
  // Set before the button is pressed, so that this order fails and the alert appears.
  session.steer.drop("order/create");
  await press("Send request");
  await screen.findByRole("alertdialog");
  // Serves as a check by itself, since getByText throws when the text is missing: the selection is
  // still there after the failure.
  screen.getByText("2 selected");
  // A dropped request is recorded all the same. The array also has to match in length, so exactly
  // one request was made.
  expect(session.steer.requests("order/create")).toMatchObject([
    { body: { group_order_data: { payment_method: "CASH", order_data: [{ menu_item_id: "21", quantity: 2 }] } } },
  ]);

  // Leaving for another screen ends the modal, and the chosen utilities have to be cleared with
  // it.
  act(() => navigate(RouteName.PRODUCT_DETAIL));
  await expect.poll(() => readState(selectUtilitiesSelected)).toEqual({});
  open();
  await press("Call staff");
  // A single call shows that the failed attempt did not trigger the callback, while the second one
  // did and also closed the modal.
  expect([callback.mock.calls.length, screen.queryByRole("dialog")]).toEqual([1, null]);
});
