/*
 * Runs the sample shop in a browser and compares what the page says with the requests and orders
 * that the service has recorded. Each test opens its own shop with its own service, so the counts
 * of orders start afresh, while the browser is shared. Within a test the steps build on one
 * another: the carts, orders and faults of earlier steps decide the numbers that are checked
 * later.
 */
import { hotel, restaurant, wholesaler } from "@local/service/sample/sampleBusinesses";
import { daniel, mina, SAMPLE_PIN } from "@local/service/sample/samplePeople";
import { launchBrowser } from "@tests/support/browser";
import { button } from "@tests/support/button";
import { photograph } from "@tests/support/photograph";
import { submitLogin } from "@tests/support/signIn";
import type { Browser, Locator, Page } from "playwright-core";
import { afterAll, beforeAll, expect, test } from "vitest";
import { choose, openShop, plusOf } from "./openShop";

let browser: Browser;
beforeAll(async () => {
  browser = await launchBrowser();
});
afterAll(() => browser?.close());

const screenOf = (page: Page, route: string) => page.getByRole("main", { name: route, exact: true });

const dialog = (page: Page, name: string) => page.getByRole("dialog", { name });

const cartHolds = (page: Page, count: number) => button(page, `Cart ${count}`).waitFor();

const wearsBrandColour = (page: Page) =>
  page
    .getByRole("checkbox", { name: "It is open now" })
    .locator("*")
    .evaluateAll((pieces) => pieces.some((piece) => getComputedStyle(piece).backgroundColor === "rgb(31, 122, 90)"));

async function leave(page: Page, route: string) {
  await button(screenOf(page, route), "Back").click();
}

/** Moves the page's clock, because a button ignores a press within 555 ms after the last one. */
const outwaitDoubleClick = (page: Page) =>
  page.evaluate(() => {
    // Bound because the browser's now throws without its receiver. Each call wraps the function of
    // the call before, so the shifts add up: after two calls the clock is 1110 ms ahead.
    const now = performance.now.bind(performance);
    performance.now = () => now() + 555;
  });

async function pressAgain(target: Locator, outcome: Locator) {
  await outwaitDoubleClick(target.page());
  await target.click();
  await outcome.waitFor();
}

/**
 * Runs inside the page, so it can use nothing from this module. Returns the next key on the way to
 * the target: Enter if it has the focus, Shift+Tab if it comes before the focused element in the
 * document, else Tab. With nothing focused, the body counts as the start.
 */
function keyTowards(target: Element): string {
  const focused = document.activeElement ?? document.body;
  if (focused === target) return "Enter";
  return focused.compareDocumentPosition(target) & Node.DOCUMENT_POSITION_PRECEDING ? "Shift+Tab" : "Tab";
}

async function reachByKeyboard(target: Locator) {
  // For a target two stops ahead the keys are Tab, Tab, Enter, and Enter ends the loop. The target
  // is asked anew at each stop, and the limit of 50 ends a search that goes round in circles.
  for (let stops = 0, key = ""; key !== "Enter"; stops++) {
    expect(stops, `Tab does not reach ${target}`).toBeLessThan(50);
    key = await target.evaluate(keyTowards);
    await target.page().keyboard.press(key);
  }
}

/**
 * The way of pressing is a parameter, so that mouse and keyboard go through the same steps. It
 * starts and ends with an empty restaurant cart, which allows a second round.
 */
async function orderForTakeAway(page: Page, press: (target: Locator) => Promise<void>) {
  await press(page.getByRole("radio", { name: restaurant.name }));
  await press(plusOf(page, "Barley tea"));
  await press(plusOf(page, "Bibimbap"));

  const options = dialog(page, "Choose options");
  await press(plusOf(options, "Large"));
  await press(plusOf(options, "Fried egg"));
  await press(button(options, "Add to cart"));
  await cartHolds(page, 2);

  await press(button(page, "Order"));
  await press(page.getByRole("radio", { name: "Takeout" }));
  await press(button(dialog(page, "How would you like to order?"), "Continue"));
  await press(button(dialog(page, "Pick it up"), "Continue"));
  await press(button(page, "Place the order"));
  await press(button(screenOf(page, "MESSAGE_ORDER_SCREEN"), "Back"));
  await cartHolds(page, 0);
}

test("Mina orders for take-away by mouse and by keyboard, then pays her lines at the wholesaler in the app", async () => {
  const { page, steer, logged } = await openShop(browser, mina);
  await photograph(page, "business/shop");
  await choose(page, wholesaler.name);
  // Put in before the two restaurant orders. Those fill and empty the restaurant's cart, and the
  // wholesaler's must still hold this 1 afterwards.
  await plusOf(page, "Lotus tea, 1 kg").click();
  await orderForTakeAway(page, (target) => target.click());
  await outwaitDoubleClick(page);
  await orderForTakeAway(page, reachByKeyboard);

  expect(steer.requests("order/create").map(({ body }) => body.action)).toEqual(["TAKE_AWAY", "TAKE_AWAY"]);
  const chosen = [{ option_id: "egg" }, { option_id: "large" }];
  const meal = { amount: 16_500, items: [{ menu_item_id: "12" }, { menu_item_id: "2", selected_options: chosen }] };
  // The service starts with one order of its own, so the new ones begin at index 1. Egg stands
  // before large here, although Large is pressed first.
  expect(steer.orders().slice(1)).toMatchObject([meal, meal]);

  await choose(page, wholesaler.name);
  await cartHolds(page, 1);
  await pressAgain(button(page, "Order"), page.getByRole("dialog"));
  await button(page.getByRole("dialog"), "Continue").click();
  await choose(page, "In the app");
  await button(page, "Place the order").click();
  await page.getByText("Please add a card to pay with.").waitFor();
  expect(steer.requests("order/create")).toHaveLength(2);

  await page.getByRole("checkbox", { name: "With the sample card" }).click();
  async function payWith(pin: string) {
    const field = page.getByRole("dialog").locator("input");
    await pressAgain(button(page, "Place the order"), field);
    await field.fill(pin);
    await button(page, "OK").click();
  }
  await payWith("111111");
  await page.getByText("The PIN code is incorrect.").waitFor();
  await payWith(SAMPLE_PIN);
  await screenOf(page, "PAYMENT_SUCCESS_SCREEN").waitFor();

  // One order from the start and two meals come before it, so index 3 is the payment in the app.
  // It stands there once, despite the wrong PIN tried before.
  expect(steer.orders().slice(3)).toMatchObject([{ amount: 450_000, currency: "VND" }]);
  expect(logged.join() + (await page.locator("pre").allTextContents()).join()).not.toMatch(/[\da-f]{64}/);
});

test("at her table every order is made once and every failure is told, and Daniel finds nothing of hers", async () => {
  const { page, steer } = await openShop(browser, mina);
  const order = button(page, "Order");
  await choose(page, "At my table");
  await plusOf(page, "Bibimbap").click();
  await plusOf(page, "Regular").click();
  // A double click must add the dish once, as the count of 1 below shows, and the request for
  // water leaves that count alone.
  await button(page, "Add to cart").dblclick();

  await button(page, "Ask for utilities").click();
  await plusOf(page, "Water").click();
  await button(page, "Send request").click();
  await leave(page, "MESSAGE_ORDER_SCREEN");
  await cartHolds(page, 1);

  steer.fail("order/create", { code: 400, message: "The kitchen has closed." });
  await order.click();
  await page.getByText("The kitchen has closed.").waitFor();

  // Carried out but unanswered, so the app may claim neither success nor failure, and keeps the
  // cart.
  steer.drop("order/create", { afterActing: true });
  await pressAgain(order, page.getByRole("alertdialog", { name: "We could not confirm your order." }));
  await button(page, "OK").click();
  await cartHolds(page, 1);
  // Three: the one from the start, the request for water, and the order whose answer was lost. The
  // refused one is not stored.
  expect(steer.orders()).toHaveLength(3);

  const preview = steer.hold("order/preview");
  await pressAgain(order, page.getByRole("progressbar"));
  await preview.arrived;
  // While the preview is held, another click and an Enter try to start a second order.
  await order.click({ force: true });
  await page.keyboard.press("Enter");
  preview.release();
  await leave(page, "MESSAGE_ORDER_SCREEN");
  await cartHolds(page, 0);
  // Four requests: water, the refused order, the unanswered one and this one. The two extra
  // presses have added none.
  expect(steer.requests("order/create")).toHaveLength(4);

  await button(page, "Cancel my last order").click();
  await page.getByRole("dialog").getByRole("radio").last().click();
  // Locators are looked up at each use, so these two serve the second cancel dialog as well.
  const reason = page.getByRole("dialog").getByRole("textbox");
  const send = page.getByRole("dialog").getByRole("button").last();
  await reason.fill("We ordered it twice");
  steer.drop("order/cancel");
  await send.click();
  await button(page.getByRole("alertdialog"), "OK").click();
  expect(await reason.inputValue()).toBe("We ordered it twice");
  await pressAgain(send, page.getByText("The order is cancelled."));
  expect(steer.orders().at(-1)).toMatchObject({ status: "CANCELLED", cancel_reason: "We ordered it twice" });

  await button(page, "Cancel my last order").click();
  steer.drop("order/cancel");
  await pressAgain(send, page.getByRole("alertdialog"));
  await button(page.getByRole("alertdialog"), "OK").click();
  // The second cancel gets first no answer and then a refusal. Neither may be shown as success,
  // hence the zero below.
  steer.fail("order/cancel", { code: 400, message: "The kitchen is cooking it already." });
  await pressAgain(send, page.getByText("The kitchen is cooking it already."));
  expect(await page.getByText("The order is cancelled.").count()).toBe(0);

  await plusOf(page, "Kimchi stew").click();
  await plusOf(page, "Barley tea").click();
  await choose(page, "Stay");
  await button(page, "Cart 2").click();
  const sheet = page.getByRole("dialog");
  // The stew's only portion is taken away, and with its line goes the button that had the focus.
  // The focus must then move on to the tea's amount.
  await sheet.getByRole("group", { name: "Kimchi stew" }).getByRole("button", { name: "One less" }).press("Enter");
  await sheet.getByRole("group", { name: "Barley tea" }).locator("input:focus").waitFor();
  await photograph(page, "business/cart");
  await pressAgain(button(sheet, "Order"), button(page, "Place the order"));
  await button(page, "Place the order").click();
  await leave(page, "KIOSK_REQUEST_STAY_SCREEN");
  await cartHolds(page, 1);

  expect(await wearsBrandColour(page)).toBe(true);
  await button(page, "Sign out").click();
  // Holding Daniel's profile shows the page between the login and the answer, the moment in which
  // Mina's colour could linger.
  const detail = steer.hold("client/profile/detail");
  await submitLogin(page, daniel);
  await detail.arrived;
  expect(await wearsBrandColour(page)).toBe(false);
  detail.release();
  await page.getByText("0 points", { exact: true }).waitFor();
  await cartHolds(page, 0);
  await choose(page, "Stay");
  await button(page, "Continue").click();
  await button(page, "In 20 minutes").click();
  await leave(page, "MESSAGE_ORDER_SCREEN");
  await button(page, "Ask for utilities").waitFor();
  // The first four orders are Mina's or from the start, which leaves exactly one for Daniel. Her
  // request to stay is not among them.
  expect(steer.orders().slice(4)).toMatchObject([{ items: [], estimate_time: expect.any(String) }]);
});

test("without one of its screens the shop sends no order, and a booking still needs its deposit", async () => {
  const { page, steer } = await openShop(browser, mina, "PAYMENT_SUCCESS_SCREEN");
  await choose(page, "At my table");
  await plusOf(page, "Barley tea").click();
  await button(page, "Order").click();
  await button(page.getByRole("alertdialog"), "OK").click();
  await cartHolds(page, 1);
  // The shop gives up before anything is sent: not even a preview is asked for, and the cart keeps
  // its tea.
  expect([...steer.requests("order/preview"), ...steer.requests("order/create")]).toEqual([]);

  await choose(page, hotel.name);
  await page.getByRole("radio", { name: "Booking", exact: true }).click();
  // After this double press the amount must lie under 3.45 dollars, and the single press further
  // down has to lift it over.
  await plusOf(page, "Mineral water").click({ clickCount: 2 });
  await pressAgain(button(page, "Order"), page.getByText("Your order must come to at least $ 3.45."));
  await button(page, "OK").click();
  await plusOf(page, "Mineral water").click();
  await pressAgain(button(page, "Order"), screenOf(page, "CLIENT_BOOKING_CREATE_NEW"));
  await leave(page, "CLIENT_BOOKING_CREATE_NEW");

  await button(page, "Booking slots").click();
  await page.getByRole("dialog").getByText("22:00").waitFor();
  expect(await page.getByRole("dialog").getByText("19:00").isDisabled()).toBe(true);
  await page.keyboard.press("Escape");
  await button(page, "Take-away time").click();
  await page.getByRole("dialog").getByText("07:00~23:00").waitFor();
});
