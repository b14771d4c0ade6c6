/*
 * Answers the requests about orders: preview, creation, cancellation, details, badges, calls to
 * the staff and free table times. Placing an order is left to `placeOrder`; the other order routes
 * first find the caller's own visits or orders in the service state. Table times are computed from
 * the opening hours on each request and nothing is stored for them.
 */
import { findBusiness, findProduct, hoursOn } from "@local/service/business/Business";
import { Refusal } from "@local/service/http/Refusal";
import type { Call, Routes } from "@local/service/http/Route";
import { findOwnGroupOrder, findOwnOrder, toGroupOrder } from "./GroupOrder";
import { createOrder, previewOrder } from "./placeOrder";

/** Times that are booked by other guests on every day. */
const TAKEN_TIMES = ["12:00", "19:00"];
/**
 * "00:00" to "23:00". The leading zeros matter, since the times are compared as text further down.
 */
const FULL_HOURS = Array.from({ length: 24 }, (_, hour) => `${String(hour).padStart(2, "0")}:00`);

/**
 * Throws for an unknown visit or one of another customer, so every route that uses it is limited
 * to the caller's own.
 */
const groupOrderOf = ({ state, body, me }: Call) => findOwnGroupOrder(state, body.text("group_order_id"), me.id);

export const orderRoutes: Routes = {
  "order/preview": previewOrder,

  "order/create": createOrder,

  "order/cancel"({ state, body, me }) {
    const order = findOwnOrder(state, body.text("order_id"), me.id);
    const reason = body.has("reason") ? body.text("reason").trim() : "";
    if (!reason) throw new Refusal(400, "Give a reason for the cancellation.");
    if (order.status === "CANCELLED") throw new Refusal(400, "This order has been cancelled already.");
    // Changes the stored order itself, so this must stay below the checks. A refused second
    // cancellation thereby keeps the first reason.
    order.status = "CANCELLED";
    order.cancel_reason = reason;
    return order;
  },

  "group/detail": (call) => toGroupOrder(groupOrderOf(call)),

  /** All callers are customers; each gets the number of their orders in progress, by group order. */
  "group/badge"({ state, body, me }) {
    const businessIds = body.texts("business_ids");
    // No business ids means all businesses. A visit with one order in progress and one cancelled
    // counts 1, and a visit with none in progress is listed with 0.
    const counts = [...state.groupOrders.values()]
      .filter(({ customerId }) => customerId === me.id)
      .filter(({ business }) => businessIds.length === 0 || businessIds.includes(business.record.id))
      .map(({ id, orders }) => [id, orders.filter(({ status }) => status === "IN_PROGRESS").length]);
    return { customer_badge: Object.fromEntries(counts), staff_badge: {} };
  },

  "group/call-staff"(call) {
    // Called only for its check; the result is not needed.
    groupOrderOf(call);
    return true;
  },

  "booking/table-times"({ state, body }) {
    const business = findBusiness(state, body.text("business_id"));
    const table = findProduct(business, body.text("table_id"));
    // A day may have several spans of hours. The start is included and the end is not: 11:00 to
    // 14:00 gives 11:00, 12:00 and 13:00, of which 12:00 cannot be booked.
    const times = hoursOn(business, body.time("arrival_date")).flatMap(({ start_time, end_time }) =>
      FULL_HOURS.filter((time) => time >= start_time && time < end_time),
    );
    return {
      booking_times: times.map((time) => ({ id: `${table.id} ${time}`, time, can_book: !TAKEN_TIMES.includes(time) })),
      table_use_time: 90,
      booking_distance_minus: 60,
    };
  },
};
