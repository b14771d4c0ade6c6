/*
 * Keeps the orders of customers, grouped by visit, in the service state. A visit is stored first,
 * orders are then appended to it, and the finders hand out the stored objects themselves, so a
 * change made to a found order lasts. Ownership is recorded on the visit alone; an order leads
 * back to it through `group_order_id`.
 */
import { randomUUID } from "node:crypto";
import type { Business } from "@local/service/business/Business";
import { Refusal } from "@local/service/http/Refusal";
import type { ServiceState } from "@local/service/ServiceState";
import { type OrderLine, sumUp } from "./orderLines";

export interface Order {
  id: string;
  group_order_id: string;
  status: "IN_PROGRESS" | "WAITING_PAYMENT" | "CANCELLED";
  items: OrderLine[];
  /**
   * The sum of `items`, worked out once when the order is added. Code that changes the items later
   * must renew it.
   */
  amount: number;
  currency: string;
  payment_method: { type: string };
  estimate_time?: string;
  cancel_reason?: string;
  created_at: string;
}

/** The orders of one visit. */
export interface GroupOrder {
  id: string;
  type: string;
  /**
   * The shared object and not a copy, since visits are matched to a business by identity.
   */
  business: Business;
  customerId: string;
  tableId?: string;
  orders: Order[];
}

/**
 * The new id and the empty list come after the spread, so each visit starts without orders of its
 * own.
 */
export function addGroupOrder(state: ServiceState, visit: Omit<GroupOrder, "id" | "orders">): GroupOrder {
  const group = { ...visit, id: randomUUID(), orders: [] };
  state.groupOrders.set(group.id, group);
  return group;
}

/**
 * Amount, currency and time are set here and cannot be passed in, so the total agrees with the
 * lines.
 */
export function addOrder(
  group: GroupOrder,
  details: Pick<Order, "items" | "status" | "payment_method" | "estimate_time">,
): Order {
  const order = {
    ...details,
    id: randomUUID(),
    group_order_id: group.id,
    amount: sumUp(details.items),
    currency: group.business.record.currency,
    created_at: new Date().toISOString(),
  };
  group.orders.push(order);
  return order;
}

/**
 * An unknown id gives 404 and somebody else's visit 403.
 */
export function findOwnGroupOrder(state: ServiceState, groupOrderId: string, userId: string): GroupOrder {
  const group = state.groupOrders.get(groupOrderId);
  if (!group) throw new Refusal(404, "This order does not exist.");
  if (group.customerId !== userId) throw new Refusal(403, "This order is somebody else's.");
  return group;
}

export const listOrders = (state: ServiceState): Order[] =>
  [...state.groupOrders.values()].flatMap(({ orders }) => orders);

/**
 * Searches the orders of all visits and then lets `findOwnGroupOrder` check the customer, because
 * an order does not name its owner.
 */
export function findOwnOrder(state: ServiceState, orderId: string, userId: string): Order {
  const order = listOrders(state).find(({ id }) => id === orderId);
  if (!order) throw new Refusal(404, "This order does not exist.");
  findOwnGroupOrder(state, order.group_order_id, userId);
  return order;
}

export const findRunningStay = (state: ServiceState, business: Business, userId: string): GroupOrder | undefined =>
  [...state.groupOrders.values()].find(
    (group) => group.type === "STAY" && group.business === business && group.customerId === userId,
  );

/**
 * Leaves out `customerId` and replaces the business with its public record. `orders` is the live
 * array, so convert only after adding an order.
 */
export const toGroupOrder = ({ id, type, business: { record }, tableId, orders }: GroupOrder) => ({
  id,
  type,
  business: record,
  currency: record.currency,
  request_payment_method: record.request_payment_method,
  is_staff: false,
  table_id: tableId,
  orders,
});
