import { hotel, restaurant, wholesaler } from "@local/service/sample/sampleBusinesses";
import { daniel, mina, SAMPLE_PIN } from "@local/service/sample/samplePeople";
import { launchBrowser } from "@tests/support/browser";
import { photograph } from "@tests/support/photograph";
import type { Browser, Locator, Page } from "playwright-core";
import { afterAll, beforeAll, expect, test } from "vitest";
import { button, choose, enterShop, openShop, plusOf } from "./openShop";

let browser: Browser;
beforeAll(async () => {
  browser = await launchBrowser();
});
afterAll(() => browser?.close());

const screenOf = (page: Page, route: string) => page.getByRole("main", { name: route, exact: true });

const dialog = (page: Page, name: string) => page.getByRole("dialog", { name });

const cartHolds = (page: Page, count: number) => button(page, `Cart ${count}`).waitFor();

async function leave(page: Page, route: string) {
  await button(screenOf(page, route), "Back").click();
}

/** A button takes a press within 555 ms of the last for a double click, and drops it. */
async function pressAgain(target: Locator, outcome: Locator) {
  await target.page().waitForTimeout(555);
  await target.click();
  await outcome.waitFor();
}

async function reachByKeyboard(target: Locator) {
  const { keyboard } = target.page();
  const hasFocus = () => target.evaluate((element) => element === document.activeElement);
  for (let stops = 0; !(await hasFocus()); stops++) {
    expect(stops, `Tab does not reach ${target}`).toBeLessThan(50);
    await keyboard.press("Tab");
  }
  await keyboard.press("Enter");
}

test.each([
  ["mouse", (target: Locator) => target.click()],
  ["keyboard", reachByKeyboard],
])("Mina orders for take-away by %s, and keeps her lines at another business", async (_, press) => {
  const { page, steer } = await openShop(browser, mina);
  await press(page.getByRole("radio", { name: wholesaler.name }));
  await press(plusOf(page, "Lotus tea, 1 kg"));
  await press(page.getByRole("radio", { name: restaurant.name }));
  await press(plusOf(page, "Barley tea"));
  await press(plusOf(page, "Bibimbap"));

  const options = dialog(page, "Choose options");
  await press(plusOf(options, "Large"));
  await press(plusOf(options, "Fried egg"));
  await press(button(options, "Add to cart"));
  await cartHolds(page, 2);
  await photograph(page, "business/shop");

  await press(button(page, "Order"));
  await press(page.getByRole("radio", { name: "Takeout" }));
  await press(button(dialog(page, "How would you like to order?"), "Continue"));
  await press(button(dialog(page, "Pick it up"), "Continue"));
  await press(button(page, "Place the order"));
  await press(button(screenOf(page, "MESSAGE_ORDER_SCREEN"), "Back"));

  expect(steer.requests("order/create").map(({ body }) => body.action)).toEqual(["TAKE_AWAY"]);
  const chosen = [{ option_id: "egg" }, { option_id: "large" }];
  expect(steer.orders().slice(1)).toMatchObject([
    { amount: 16_500, items: [{ menu_item_id: "12" }, { menu_item_id: "2", selected_options: chosen }] },
  ]);
  await cartHolds(page, 0);
  await press(page.getByRole("radio", { name: wholesaler.name }));
  await cartHolds(page, 1);
});

test("at her table, every order is made once and every failure is told", async () => {
  const { page, steer } = await openShop(browser, mina);
  const order = button(page, "Order");
  await choose(page, "At my table");
  await plusOf(page, "Bibimbap").click();
  await plusOf(page, "Regular").click();
  await button(page, "Add to cart").dblclick();

  await button(page, "Ask for utilities").click();
  await plusOf(page, "Water").click();
  await button(page, "Send request").click();
  await leave(page, "MESSAGE_ORDER_SCREEN");
  await cartHolds(page, 1);

  steer.fail("order/create", { code: 400, message: "The kitchen has closed." });
  await order.click();
  await page.getByText("The kitchen has closed.").waitFor();

  steer.drop("order/create", { afterActing: true });
  await pressAgain(order, page.getByRole("alertdialog", { name: "We could not confirm your order." }));
  await button(page, "OK").click();
  await cartHolds(page, 1);
  expect(steer.orders()).toHaveLength(3);

  const preview = steer.hold("order/preview");
  await pressAgain(order, page.getByRole("progressbar"));
  await preview.arrived;
  await order.click({ force: true });
  await page.keyboard.press("Enter");
  preview.release();
  await leave(page, "MESSAGE_ORDER_SCREEN");
  await cartHolds(page, 0);
  expect(steer.requests("order/create")).toHaveLength(4);

  await button(page, "Cancel my last order").click();
  await page.getByRole("dialog").getByRole("radio").last().click();
  const reason = page.getByRole("dialog").getByRole("textbox");
  const send = page.getByRole("dialog").getByRole("button").last();
  await reason.fill("We ordered it twice");
  steer.drop("order/cancel");
  await send.click();
  await button(page.getByRole("alertdialog"), "OK").click();
  expect(await reason.inputValue()).toBe("We ordered it twice");
  await pressAgain(send, page.getByText("The order is cancelled."));
  expect(steer.orders().at(-1)).toMatchObject({ status: "CANCELLED", cancel_reason: "We ordered it twice" });
});

test("a payment in the app needs the card and the right PIN, whose digest stays unseen", async () => {
  const { page, steer, logged } = await openShop(browser, mina);
  await choose(page, wholesaler.name);
  await plusOf(page, "Lotus tea, 1 kg").click();
  await button(page, "Order").click();
  await button(page.getByRole("dialog"), "Continue").click();
  await choose(page, "In the app");
  await button(page, "Place the order").click();
  await page.getByText("Please add a card to pay with.").waitFor();
  expect(steer.requests("order/create")).toEqual([]);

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

  expect(steer.orders().slice(1)).toMatchObject([{ amount: 450_000, currency: "VND" }]);
  expect(logged.join() + (await page.locator("pre").allTextContents()).join()).not.toMatch(/[\da-f]{64}/);
});

test("a second stay leads to the stay request, and the next person finds nothing of the former", async () => {
  const { page, steer } = await openShop(browser, mina);
  async function askToStay(title: string) {
    await choose(page, "Stay");
    await button(page, title).click();
  }
  await plusOf(page, "Barley tea").click();
  await askToStay("Order");
  await button(page, "Place the order").click();
  await leave(page, "KIOSK_REQUEST_STAY_SCREEN");
  await cartHolds(page, 1);

  await button(page, "Sign out").click();
  await enterShop(page, daniel);
  await page.getByText("0 points", { exact: true }).waitFor();
  await cartHolds(page, 0);
  await askToStay("Continue");
  await button(page, "In 20 minutes").click();
  await leave(page, "MESSAGE_ORDER_SCREEN");
  await button(page, "Ask for utilities").waitFor();
  expect(steer.orders().slice(1)).toMatchObject([{ items: [], estimate_time: expect.any(String) }]);
});

test("without one of its screens the shop sends no order, and a booking still needs its deposit", async () => {
  const { page, steer } = await openShop(browser, mina, "PAYMENT_SUCCESS_SCREEN");
  await choose(page, "At my table");
  await plusOf(page, "Barley tea").click();
  await button(page, "Order").click();
  await button(page.getByRole("alertdialog"), "OK").click();
  await cartHolds(page, 1);
  expect([...steer.requests("order/preview"), ...steer.requests("order/create")]).toEqual([]);

  await choose(page, hotel.name);
  await page.getByRole("radio", { name: "Booking", exact: true }).click();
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
