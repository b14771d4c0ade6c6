/*
 * Runs orders from the press to the screen that follows, against a service whose answers the tests
 * steer: they hold, drop, fail or replace a request by its path. Most cases open a window with a
 * filled cart, call checkPayment or createOrder, and then compare the requests sent, the top route
 * and the cart keys that are left. The answer must be steered before the order is placed. The last
 * group renders useGroupOrder in a small component instead.
 */
import { hotel, restaurant } from "@local/service/sample/sampleBusinesses";
import { daniel, mina } from "@local/service/sample/samplePeople";
import { act, renderHook, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { getTopRoute, renderInWindow, setUpOrderingSession } from "@tests/support/orderingSession";
import { describe, expect, onTestFinished, test, vi } from "vitest";
import type { OrderData } from "@/business/vocabulary/OrderRequest";
import { OrderAction, OrderEntryTab } from "@/business/vocabulary/orders";
import { PaymentMethod } from "@/business/vocabulary/payments";
import { hashPassword } from "@/formats/digest";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { appStore, readState } from "@/foundation/state/appStore";
import { getSalt } from "@/foundation/storage/session";
import { useIsLoading } from "@/kit/feedback/loading";
import { useToast } from "@/kit/feedback/toasts";
import { getCurrentRoutes, navigate } from "@/kit/navigation/navigation";
import { RouteName } from "@/kit/navigation/RouteName";
import { AuthService } from "@/services/api/AuthService";
import { buildOrderRequest } from "./buildOrderRequest";
import { createOrder, type OrderOptions, useCheckPayment } from "./createOrder";
import { checkCardRequired } from "./inAppPayment";
import { ORDER_ROUTES } from "./orderScreens";
import { selectMenuSelected, setMenuSelectorItem } from "./orderSlice";
import { useGroupOrder } from "./useGroupOrder";

const session = setUpOrderingSession();

const TEA = [{ menu_item_id: "12", quantity: 1 }];
const NOT_CONFIRMED = /We could not confirm your order/;

/**
 * The given fields come last, so a case can replace the tea, for example with an empty order_data.
 */
const requestFor = (action: OrderAction, fields?: OrderData) =>
  buildOrderRequest(action, { business_id: restaurant.id, order_data: TEA, ...fields });

const minasTable = () => session.steer.orders()[0]?.group_order_id ?? "";
const created = () => session.steer.requests("order/create");
const cartKeys = () => Object.keys(readState(selectMenuSelected));

/** The cart contains a tea at the restaurant and a water at the hotel. */
function openWindow(without?: RouteName) {
  renderInWindow(null, without);
  // Object.entries gives the ids as the strings "12" and "41", and each serves as both cart key
  // and menu id. An order at the restaurant may remove "12" only.
  for (const [id, businessId] of Object.entries({ 12: restaurant.id, 41: hotel.id })) {
    appStore.dispatch(setMenuSelectorItem({ idsCompare: id, businessId, menu: { id }, quantity: 1 }));
  }
  return renderHook(useCheckPayment).result.current;
}

/**
 * The default is a take-away order without a group order. A case that passes its own request
 * replaces the default as a whole.
 */
const order = (options?: Partial<OrderOptions>) =>
  act(() => createOrder({ request: requestFor(OrderAction.TAKE_AWAY), ...options }));

// Both ways to order check the routes before they send anything. getByRole throws on more than one
// match, so the two attempts must leave a single alert.
test.each(ORDER_ROUTES)("nothing is sent from a window without %s", async (route) => {
  const { checkPayment } = openWindow(route);
  await act(() => checkPayment({ request: requestFor(OrderAction.TAKE_AWAY) }));
  await order();
  screen.getByRole("alertdialog");
  expect([session.steer.requests("order/preview"), created()]).toEqual([[], []]);
});

test.each(["order/preview", "order/create"])("a second press during %s does nothing", async (path) => {
  const { checkPayment } = openWindow();
  // An ORDER with a group order begins no visit, so checkPayment goes from the preview straight to
  // createOrder, and one press reaches both paths.
  const options = { request: requestFor(OrderAction.ORDER, { group_order_id: minasTable() }) };
  const held = session.steer.hold(path);
  await act(async () => {
    const first = checkPayment(options);
    // Without this wait the other presses could come before the request that the case is about.
    await held.arrived;
    await Promise.all([checkPayment(options), createOrder(options)]);
    // The refused presses must not hide the loading state of the first, which is still waiting.
    expect(useIsLoading.getState()).toBe(true);
    held.release();
    await first;
  });
  expect([session.steer.requests("order/preview").length, created().length]).toEqual([1, 1]);
  expect(useIsLoading.getState()).toBe(false);
});

// Without items, fetchPreview skips the request unless the action is CHECKIN or BILL. The builder
// drops the empty order_data, so the order does not count as one from the cart, and both lines
// stay.
test.each([
  [OrderAction.ORDER, 0],
  [OrderAction.CHECKIN, 1],
  [OrderAction.BILL, 1],
])("%s without items has %i previews, and leaves the cart", async (action, previews) => {
  const { checkPayment } = openWindow();
  await act(() => checkPayment({ request: requestFor(action, { group_order_id: minasTable(), order_data: [] }) }));
  expect(session.steer.requests("order/preview")).toHaveLength(previews);
  expect(getTopRoute()).toMatchObject({
    name: RouteName.MESSAGE_ORDER_SCREEN,
    params: { tabSelected: OrderEntryTab.MENU },
  });
  expect(cartKeys()).toEqual(["12", "41"]);
});

test("a preview that is cut off says so, and orders nothing", async () => {
  const { checkPayment } = openWindow();
  session.steer.drop("order/preview");
  await act(() => checkPayment({ request: requestFor(OrderAction.ORDER, { group_order_id: minasTable() }) }));
  screen.getByRole("alertdialog", { name: /Cannot connect/ });
  expect(created()).toEqual([]);
});

describe("an accepted order", () => {
  // The last two columns are the cart keys left and the number of ACTION_KIOSK events. The web
  // page and the terminal still have to collect the payment, so followAnswer returns before it
  // empties the cart or emits. The shipping order empties the cart, but its group order has no
  // messages, so it returns before the event.
  test.each([
    [OrderAction.TAKE_AWAY, PaymentMethod.CASH, RouteName.MESSAGE_ORDER_SCREEN, ["41"], 1],
    [OrderAction.SHIPPING, PaymentMethod.COD, RouteName.PAYMENT_SUCCESS_SCREEN, ["41"], 0],
    [OrderAction.TAKE_AWAY, PaymentMethod.KG_CARD, RouteName.PAYMENT_WITH_WEBVIEW_SCREEN, ["12", "41"], 0],
    [
      OrderAction.AT_STORE,
      PaymentMethod.VAN_JTDAEMON_CARD,
      RouteName.ADMIN_WAITING_PAYMENT_VIA_VAN_SCREEN,
      ["12", "41"],
      0,
    ],
  ])("%s paid by %s leads to %s", async (action, payment_method, route, cart, events) => {
    openWindow();
    // Gives closeOrderingSteps a screen to remove, which the check of the routes below depends on.
    act(() => navigate(RouteName.KIOSK_PRE_PAYMENT_SCREEN));
    const heard = vi.fn();
    // eventBus.on returns the function that unsubscribes, so the listener does not outlive its
    // test.
    onTestFinished(eventBus.on(AppEvent.ACTION_KIOSK, heard));
    await order({ request: requestFor(action, { payment_method }) });
    // The screen that placed the order is gone, so that going back cannot place it again.
    expect(getCurrentRoutes().map(({ name }) => name)).toEqual([RouteName.MAIN, route]);
    expect([cartKeys(), heard.mock.calls.length]).toEqual([cart, events]);
  });

  // With no group order to give a type, isShipping comes from the action of the request. The key
  // alone does not lead to a terminal, because that also needs an order.
  test.each([{ order: { id: "o" } }, { order_key: "key" }])("%j without a group order is a success", async (answer) => {
    openWindow();
    session.steer.answer("order/create", answer);
    expect(await order({ request: requestFor(OrderAction.SHIPPING) })).toEqual(answer);
    expect(getTopRoute()).toMatchObject({ name: RouteName.PAYMENT_SUCCESS_SCREEN, params: { isShipping: true } });
    expect(cartKeys()).toEqual(["41"]);
  });

  test("is shown when it has an order key but no terminal, and stays accepted when its caller throws", async () => {
    openWindow();
    // The group order is found inside the order here, and without a type it counts as one with
    // messages.
    const answer = { order_key: "key", order: { id: "o", payment_method: { type: "QR" }, group_order: { id: "g" } } };
    session.steer.answer("order/create", answer);
    const onError = vi.fn();
    // The callback runs inside attempt, so its error reaches neither the answer nor onError.
    const onSuccess = () => {
      throw new Error("A fault of the caller");
    };
    expect(await order({ onSuccess, onError })).toEqual(answer);
    expect(getTopRoute()?.params).toMatchObject({ groupId: "g", tabSelected: OrderEntryTab.CHAT });
    expect([cartKeys(), onError.mock.calls, useToast.getState()]).toEqual([["41"], [], null]);
  });
});

describe("a failed order keeps the cart and is not sent again", () => {
  // Call this after steering the answer. Null means that a request was sent and failed, whereas
  // undefined would mean that nothing was sent.
  async function fail() {
    openWindow();
    const onError = vi.fn();
    expect(await order({ onError })).toBeNull();
    expect([onError.mock.calls.length, created().length, cartKeys()]).toEqual([1, 1, ["12", "41"]]);
  }

  // In none of these cases did the order service give a usable answer. The last two look like
  // successes, but createOrder gives null only if orderCreate throws, so orderCreate has to reject
  // them.
  test.each([
    ["a lost answer", () => session.steer.drop("order/create", { afterActing: true })],
    ["an HTTP 502", () => session.steer.fail("order/create", { status: 502 })],
    ["an HTTP 204", () => session.steer.fail("order/create", { status: 204 })],
    ["a success without data", () => session.steer.answer("order/create", null)],
    ["a success that names no order", () => session.steer.answer("order/create", {})],
  ])("after %s it may exist", async (_, steer) => {
    steer();
    await fail();
    screen.getByRole("alertdialog", { name: NOT_CONFIRMED });
    expect(useToast.getState()).toBeNull();
  });

  // Here the service did answer, so its message is shown as a toast and there is no doubt about
  // the order. The code 206 ends the same way, because the failure brings no running group order
  // to open.
  test.each([400, 500, 206])("the code %i is a refusal", async (code) => {
    session.steer.fail("order/create", { code, message: "Not today." });
    await fail();
    expect([useToast.getState()?.text, screen.queryByRole("alertdialog")]).toEqual(["Not today.", null]);
  });
});

describe("a payment in the app", () => {
  // The card is given, so checkCardRequired lets the order pass and the PIN is the next step.
  const inApp = () =>
    requestFor(OrderAction.TAKE_AWAY, { parent_payment_method: PaymentMethod.ZENTU_PAY, card_id: "card" });

  async function enterPin(digits: string) {
    await userEvent.type(await screen.findByLabelText(/^PIN/, { selector: "input" }), digits);
    await userEvent.click(screen.getByRole("button", { name: "OK" }));
  }

  // Only an exact zero is free. Number(" ") is also 0 in JavaScript, so a plain conversion would
  // let a blank amount through without a card.
  test.each([
    [0, false],
    ["0", false],
    [undefined, true],
    [null, true],
    [" ", true],
    ["12,000", true],
    [-1, true],
  ])("of the amount %j needs a card: %s", (amount, isNeeded) => {
    expect(checkCardRequired(true, undefined, amount)).toBe(isNeeded);
  });

  test("asks for a PIN that was set elsewhere, and puts its digest into nothing but the call", async () => {
    // Must be the digest that the app makes from the same digits and salt, or the PIN entered
    // below would not match.
    const pincode = hashPassword("135790", getSalt() ?? "");
    await AuthService.pinCodeSetup({ pincode });
    openWindow();
    const request = inApp();
    await order({ request });
    await enterPin("135790");
    // createOrder returns as soon as it asks for the PIN, so the order is placed later and has to
    // be polled for.
    await expect.poll(() => getTopRoute()?.name).toBe(RouteName.MESSAGE_ORDER_SCREEN);
    expect(created()).toMatchObject([{ body: { take_away_data: { pincode } } }]);
    // withOrderData adds the digest to a copy, so the request of the caller, the store and the
    // route parameters stay without it.
    expect(JSON.stringify([request, appStore.getState(), getTopRoute()])).not.toContain(pincode);
  });

  test("offers a first PIN only on the service's word, and does not pay with it", async () => {
    openWindow();
    // Without the profile the app cannot know whether a PIN exists, so it reports the connection
    // and offers no setup.
    session.steer.drop("account/profile");
    await order({ request: inApp() });
    await screen.findByRole("alertdialog", { name: /Cannot connect/ });

    await order({ request: inApp() });
    await userEvent.click(await screen.findByRole("button", { name: "Set PIN code" }));
    await enterPin("135790");
    await expect.poll(() => screen.queryByRole("dialog")).toBeNull();
    // One setup and no order: the user has to press again to pay.
    expect([session.steer.requests("pincode/setup").length, created()]).toEqual([1, []]);
  });
});

describe("a table's group order", () => {
  // Shows the name of the business, so finding that text proves that the group order was loaded.
  function Table({ id }: { id: string }) {
    return useGroupOrder(id, true)?.business?.name;
  }

  test("is loaded, and its badges after it", async () => {
    renderInWindow(<Table id={minasTable()} />);
    await screen.findByText(restaurant.name);
    // The badges, the currency and the theme arrive after the name is on the screen, so the state
    // is polled.
    await expect
      .poll(() => appStore.getState())
      .toMatchObject({
        order: { customerUnreadBadges: { [minasTable()]: 1 } },
        wallet: { currency: { [restaurant.id]: "KRW" } },
        client: { customThemes: { [restaurant.id]: { color: {} } } },
      });
    expect(session.steer.requests("group/badge")).toMatchObject([
      { userId: mina.id, body: { business_ids: [restaurant.id] } },
    ]);
  });

  // The first case signs in another person, to whom the service refuses this table; the second
  // gets no answer at all. The two need different words.
  test.each([
    [/no longer exists/, () => session.signIn(daniel.id)],
    [/Cannot connect/, () => session.steer.drop("/order/v1/group/detail")],
  ])("that cannot be had says %s", async (text, steer) => {
    await steer();
    renderInWindow(<Table id={minasTable()} />);
    await screen.findByRole("alertdialog", { name: text });
  });

  // The refusal is held until the component is gone. Loading a second table afterwards gives the
  // late answer time to do harm; without that, the check for no alert could pass too early.
  test("that is no longer shown says nothing of its refusal", async () => {
    const held = session.steer.hold("/order/v1/group/detail");
    const { unmount } = renderInWindow(<Table id="gone" />);
    await held.arrived;
    unmount();
    held.release();
    renderInWindow(<Table id={minasTable()} />);
    await screen.findByText(restaurant.name);
    expect(screen.queryByRole("alertdialog")).toBeNull();
  });
});
