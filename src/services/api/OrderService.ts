import { createApiClient } from "@/services/http/ApiClient";
import { ServiceName } from "@/services/http/addresses";
import { inShape } from "@/services/http/neededData";
import type { PageRequest } from "./business/businessApi";
import { type Booking, type BookingTableTimes, ENTRY_SHAPE, type GroupOrder, type Order } from "./business/records";

/** Contains the action and one record with its data, whose key depends on the action. */
interface ActionRequest {
  action: string;
}

export interface OrderPreview {
  /** Whether the customer has to confirm a preview, from which the order is then placed. */
  need_preview?: boolean;
  total_dish?: number;
  amount?: number;
}

export interface CreatedOrder {
  /** The HTML of a payment page. */
  payment_html?: string;
  /** Identifies an order that is paid at a terminal. */
  order_key?: string;
  order?: Order;
  group_order?: GroupOrder;
}

/** Unread counts. The service chooses the keys. */
export interface GroupBadges {
  customer_badge?: Record<string, number>;
  staff_badge?: Record<string, number>;
}

export interface BookingPage {
  bookings?: Booking[];
}

const { command, forOptional, forRecord } = createApiClient(ServiceName.ORDER);

export const OrderService = {
  orderPreview: forRecord<ActionRequest, { preview_data: OrderPreview }>("order/preview", "preview_data"),
  /** Fails with code 206 or 207 when the customer already has a group order, which is in the error's data. */
  orderCreate: forRecord<ActionRequest, CreatedOrder>(
    "order/create",
    "order",
    "group_order",
    "payment_html",
    "order_key",
  ),
  orderCancel: forOptional<{ order_id: string; reason: string }, Order>("order/cancel"),

  fetchGroupOrderDetail: forRecord<{ group_order_id: string }, GroupOrder>("group/detail", "id"),
  fetchGroupBadge: forRecord<{ business_ids: readonly string[] }, GroupBadges>("group/badge"),
  callStaff: command<{ group_order_id: string }>("group/call-staff"),

  /** `table_id` is a product's id, `arrival_date` "YYYY-MM-DD". */
  fetchBookingTableTimes: inShape(
    { booking_times: [{ id: "text", time: "text!" }] },
    forRecord<{ table_id?: string; business_id?: string; arrival_date: string }, BookingTableTimes>(
      "booking/table-times",
      "booking_times",
      "table_use_time",
    ),
  ),
  fetchBookingList: inShape({ bookings: [ENTRY_SHAPE] }, forRecord<PageRequest, BookingPage>("booking/list")),
};
