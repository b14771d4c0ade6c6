/*
 * Tests which orders the service refuses and who may touch an order that exists. Each test starts
 * a new service without sample chats, whose data holds a single order of mina's. Refusals are
 * recognised by their code, and the tests also check that a refused request leaves the stored
 * orders as they were.
 */
import { restaurant } from "@local/service/sample/sampleBusinesses";
import { daniel, mina } from "@local/service/sample/samplePeople";
import { type LocalService, startService } from "@local/service/startService";
import { afterEach, beforeEach, expect, it } from "vitest";

let service: LocalService;
beforeEach(async () => {
  service = await startService({ sampleChats: false });
});
afterEach(() => service.close());

const post = (who: { id: string }, path: string, body: Record<string, unknown>) =>
  service.steer.as(who.id).post(`/order/v1/${path}`, body);

/**
 * Matches any error with this code, so the wording of a refusal can change freely.
 */
const refusal = (code: number) => expect.objectContaining({ code });

/**
 * One line with a single item and one of each given option, ready to be spread into the data of an
 * action.
 */
const item = (menu_item_id: string, ...optionIds: string[]) => ({
  order_data: [
    { menu_item_id, quantity: 1, selected_options: optionIds.map((option_id) => ({ option_id, quantity: 1 })) },
  ],
});

// Each entry breaks one rule. An option's group has an id as well, and sending that must not pass
// as a choice.
it.each([
  ["an unknown item", item("99")],
  ["a sold-out item", item("4")],
  ["an item of another business", item("31")],
  ["a missing required option", item("2", "egg")],
  ["the id of an option's group", item("2", "size")],
  ["an in-app payment without a card", { ...item("1"), parent_payment_method: "ZENTU_PAY", pincode: "a" }],
  ["an in-app payment without a PIN", { ...item("1"), parent_payment_method: "ZENTU_PAY", card_id: "card" }],
])("stores no order with %s", (_, data) => {
  const request = { action: "TAKE_AWAY", take_away_data: { business_id: restaurant.id, ...data } };
  expect(() => post(mina, "order/create", request)).toThrow(refusal(400));
  // The one order is the sample's own, so nothing was added before the refusal.
  expect(service.steer.orders()).toHaveLength(1);
});

it("lets only its customer see, add to and cancel an order, once and with a reason", () => {
  const { id: order_id, group_order_id } = service.steer.orders()[0] ?? {};
  // Adding uses the action "ORDER", whose fields are read from `group_order_data`.
  const addition = { action: "ORDER", group_order_data: { business_id: restaurant.id, group_order_id, ...item("1") } };
  const cancellation = { order_id, reason: "Too late" };

  expect(() => post(daniel, "group/detail", { group_order_id })).toThrow(refusal(403));
  expect(() => post(daniel, "order/create", addition)).toThrow(refusal(403));
  expect(() => post(daniel, "order/cancel", cancellation)).toThrow(refusal(403));
  expect(() => post(mina, "group/detail", { group_order_id: "gone" })).toThrow(refusal(404));
  // A reason of blanks counts as none. The order must survive this attempt, because the next line
  // cancels it successfully.
  expect(() => post(mina, "order/cancel", { order_id, reason: " " })).toThrow(refusal(400));
  expect(post(mina, "order/cancel", cancellation)).toMatchObject({ status: "CANCELLED" });
  // The same request again is refused, as the order is already cancelled.
  expect(() => post(mina, "order/cancel", cancellation)).toThrow(refusal(400));
});
