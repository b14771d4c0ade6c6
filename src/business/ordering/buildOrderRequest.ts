/*
 * Turns one flat OrderData into the request for an action, and reads or extends that request
 * later. DATA_PARTS decides under which key the data goes and which fields are added to
 * COMMON_FIELDS. The builder, getOrderData and withOrderData all look up the same table, so the
 * data is read back from the key it was written to. An action without an entry has a request with
 * no data part.
 */
import type { CartItem } from "@/business/vocabulary/menus";
import type { OrderData, OrderDataKey, OrderItem, OrderRequest } from "@/business/vocabulary/OrderRequest";
import { OrderAction } from "@/business/vocabulary/orders";
import { isNullOrEmpty } from "@/foundation/emptiness";
import { deleteAbsentKeys } from "@/foundation/recordFields";

type Field = keyof OrderData;

/**
 * A field that is neither here nor in the extras of the action is dropped without an error, so a
 * new field of OrderData must be added to one of them to be sent.
 */
const COMMON_FIELDS: Field[] = [
  "business_id",
  "order_data",
  "voucher_id",
  "has_use_points",
  "has_use_personal_points",
  "use_points",
  "use_personal_points",
  "payment_method",
  "parent_payment_method",
  "person_name",
  "person_phone",
  "channels",
  "parent_group_order_id",
  "source",
  "note",
  "benefit_data",
  "need_show_waiting_payment_error",
  "card_id",
  "pincode",
  "use_benefit",
];

/** For each action: the key of its data in the request, and the fields besides the common ones. */
const DATA_PARTS: Partial<Record<string, { key: OrderDataKey; extras: Field[] }>> = {
  [OrderAction.TAKE_AWAY]: { key: "take_away_data", extras: ["estimate_time"] },
  [OrderAction.SHIPPING]: { key: "shipping_data", extras: ["shipping_info"] },
  [OrderAction.AT_STORE]: { key: "at_store_data", extras: ["estimate_time"] },
  [OrderAction.BOOKING]: {
    key: "booking_data",
    extras: [
      "table_id",
      "arrival_date",
      "arrival_time",
      "leaving_date",
      "leaving_time",
      "leaving_at",
      "number_of_adults",
      "number_of_children",
      "booking_type",
      "check_in_now",
    ],
  },
  [OrderAction.STAY]: { key: "stay_data", extras: ["table_id", "booking_id"] },
  [OrderAction.ORDER]: { key: "group_order_data", extras: ["group_order_id"] },
  [OrderAction.BILL]: { key: "bill_data", extras: ["group_order_id", "order_id"] },
  [OrderAction.CHECKIN]: { key: "checkin_data", extras: ["group_order_id", "check_in_now"] },
  [OrderAction.MEMBER_JOIN]: { key: "member_join_data", extras: ["group_order_id"] },
  [OrderAction.AT_COUNTER_BENEFIT]: { key: "at_counter_benefit_data", extras: ["auto_create_order"] },
  [OrderAction.BENEFIT]: { key: "benefit_data", extras: ["auto_create_order"] },
  [OrderAction.GOODS_MALL]: { key: "goods_mall_data", extras: ["shipping_info"] },
};

const pick = (input: OrderData, fields: Field[]): OrderData =>
  deleteAbsentKeys(Object.fromEntries(fields.map((field) => [field, input[field]])));

const unlessEmpty = <Value>(value: Value) => (isNullOrEmpty(value) ? undefined : value);

export const getOrderDataKey = (action: string): OrderDataKey | "" => DATA_PARTS[action]?.key ?? "";

/**
 * The defaults apply only to undefined, so an explicit false or null is sent as it is.
 */
export function buildOrderRequestCommon(input: OrderData): OrderData {
  const { has_use_points = true, has_use_personal_points = true } = input;
  // An empty value becomes undefined here, and pick then removes its key. These values must be
  // spread after the input, or the empty originals would win.
  const filled = { order_data: unlessEmpty(input.order_data), benefit_data: unlessEmpty(input.benefit_data) };
  return pick({ ...input, ...filled, has_use_points, has_use_personal_points }, COMMON_FIELDS);
}

export function buildOrderRequest(action: OrderAction, input: OrderData): OrderRequest {
  const part = DATA_PARTS[action];
  return part ? { action, [part.key]: { ...buildOrderRequestCommon(input), ...pick(input, part.extras) } } : { action };
}

/**
 * Gives the data inside the request, not a copy, and an empty object if the action or its data is
 * unknown, so callers can destructure the result at once.
 */
export function getOrderData(request: OrderRequest): OrderData {
  const key = getOrderDataKey(request.action);
  return (key && request[key]) || {};
}

/** Returns a copy, because the given request may be in route parameters, which must not contain the digest of a PIN. */
export function withOrderData(request: OrderRequest, fields: OrderData): OrderRequest {
  const key = getOrderDataKey(request.action);
  return key ? { ...request, [key]: { ...request[key], ...fields } } : request;
}

/**
 * The id of a selected option is sent as option_id, while its own option_id names the group it
 * belongs to. Absent lines give an empty list, and an empty list of options adds no key.
 */
export const mapMenuSizeToOrderMenuListRequest = (lines: readonly CartItem[] | null | undefined): OrderItem[] =>
  (lines ?? []).map(({ originMenu, quantity, selected_options: options }) => ({
    menu_item_id: originMenu.id ?? "",
    quantity: quantity ?? 0,
    ...(options?.length && { selected_options: options.map(({ id, quantity }) => ({ option_id: id, quantity })) }),
  }));
