/*
 * Turns a request into a priced order, either only to show its total or to store it. Both ways
 * begin with `readRequest`, so a preview is refused for the same faults in action, business, visit
 * or items as the order itself. Creation then checks payment, table and time, and only after that
 * adds to the named visit or begins a new one.
 */
import { randomUUID } from "node:crypto";
import { requirePin } from "@local/service/auth/pinRoutes";
import { findBusiness, findProduct } from "@local/service/business/Business";
import { Fields } from "@local/service/http/Fields";
import { Refusal } from "@local/service/http/Refusal";
import type { Call } from "@local/service/http/Route";
import { addGroupOrder, addOrder, findOwnGroupOrder, findRunningStay, toGroupOrder } from "./GroupOrder";
import { readOrderLines, sumUp } from "./orderLines";

/** Actions that add to the group order that they name. Every other action begins a new one. */
const JOINING_ACTIONS = ["ORDER", "BILL", "CHECKIN", "MEMBER_JOIN"];
/**
 * An action in neither list is refused, so a new one must be entered in one of them.
 */
const BEGINNING_ACTIONS = [
  "STAY",
  "BOOKING",
  "TAKE_AWAY",
  "AT_STORE",
  "SHIPPING",
  "GOODS_MALL",
  "BENEFIT",
  "AT_COUNTER_BENEFIT",
];

const PAYMENT_PAGE_METHOD = "KG_CARD";
const TERMINAL_METHODS = ["VAN_CARD", "VAN_CASH", "VAN_JTNET_CARD", "VAN_JTNET_CASH"];
const IN_APP_METHOD = "ZENTU_PAY";

/**
 * Reads and checks what preview and creation share, without storing anything. The action also
 * decides where its fields lie: "TAKE_AWAY" is read from `take_away_data`, while "ORDER" is the
 * exception with `group_order_data`.
 */
function readRequest({ state, body, me }: Call) {
  const action = body.text("action");
  const joins = JOINING_ACTIONS.includes(action);
  if (!joins && !BEGINNING_ACTIONS.includes(action)) throw new Refusal(400, "This kind of order is not known.");
  const data = new Fields(body.record(action === "ORDER" ? "group_order_data" : `${action.toLowerCase()}_data`));
  const business = findBusiness(state, data.text("business_id"));
  const namedGroup = joins ? findOwnGroupOrder(state, data.text("group_order_id"), me.id) : undefined;
  // Without this, items priced from one business's menu could be added to a visit at another.
  if (namedGroup && namedGroup.business !== business) throw new Refusal(400, "This order is at another business.");
  return { action, data, business, namedGroup, items: readOrderLines(business, data) };
}

export function previewOrder(call: Call) {
  const { business, items } = readRequest(call);
  return {
    preview_data: {
      need_preview: business.record.request_payment_method === "pay_first",
      total_dish: items.reduce((count, { quantity }) => count + quantity, 0),
      amount: sumUp(items),
      currency: business.record.currency,
    },
  };
}

export function createOrder(call: Call) {
  const { state, me } = call;
  const { action, data, business, namedGroup, items } = readRequest(call);
  const optional = (name: string) => (data.has(name) ? data.text(name) : undefined);

  // Keeps a customer from beginning a second stay at the same business. The refusal carries the
  // visit that exists, so the client can go on with it.
  const runningStay = action === "STAY" && findRunningStay(state, business, me.id);
  if (runningStay) throw new Refusal(206, "You have a table here already.", { group_order: toGroupOrder(runningStay) });
  // A total of zero needs neither card nor PIN. `requirePin` is called for its refusal and has to
  // stay above the lines that store.
  if (optional("parent_payment_method") === IN_APP_METHOD && sumUp(items) > 0) {
    if (!data.has("card_id")) throw new Refusal(400, "Choose a card to pay with.");
    requirePin(me, data.text("pincode"));
  }

  // All fields are checked before anything is stored, so that a refused request changes nothing.
  const tableId = data.has("table_id") ? findProduct(business, data.text("table_id")).id : undefined;
  const estimate_time = data.has("estimate_time") ? new Date(data.time("estimate_time")).toISOString() : undefined;
  // This field alone decides the status below; `parent_payment_method` is used only for the check
  // above.
  const type = optional("payment_method") ?? "AT_COUNTER";
  const isPaidOnPage = type === PAYMENT_PAGE_METHOD;
  const isPaidOnTerminal = TERMINAL_METHODS.includes(type);
  // Payment on a page or at a terminal is still to come, so the order waits; any other method puts
  // it in progress at once.
  const status = isPaidOnPage || isPaidOnTerminal ? "WAITING_PAYMENT" : "IN_PROGRESS";

  // The table is stored only with a new visit; a visit that is joined keeps its own.
  const group = namedGroup ?? addGroupOrder(state, { type: action, business, customerId: me.id, tableId });
  const order = addOrder(group, { items, status, payment_method: { type }, estimate_time });
  // At most one of the last two fields is set: the page for payment by card there, or a new key
  // for a terminal.
  return {
    order,
    group_order: toGroupOrder(group),
    payment_html: isPaidOnPage ? `<p>Pay ${order.amount} ${order.currency} by card.</p>` : undefined,
    order_key: isPaidOnTerminal ? randomUUID() : undefined,
  };
}
