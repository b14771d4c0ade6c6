/*
 * Adds typed fields to the group order and order records and defines the words for their types,
 * states, cancellations and screens. The records refer to each other: a group order holds its
 * `orders`, and an order points back through `group_order`. The added fields are optional, so a
 * reader has to handle their absence. The enums hold strings, except OrderEntryTab and
 * OrderEntrySource, whose numbers follow from the order of their members.
 */
import type { CurrencyCode } from "@/formats/currencies";
import type { PaymentMethod, RequestPaymentMethod } from "./payments";

export type { GroupOrder, Order } from "@/services/api/business/records";

declare module "@/services/api/business/records" {
  /** All orders of one visit, for example at a table, during a stay or for a booking. */
  interface GroupOrder {
    type?: GroupOrderType;
    /**
     * Resolves to the `Business` of the augmented module, including the fields merged into it in
     * businesses.ts, so it needs no import.
     */
    business?: Business;
    currency?: CurrencyCode;
    is_staff?: boolean;
    request_payment_method?: RequestPaymentMethod;
    orders?: Order[];
  }

  interface Order {
    status?: OrderStatus;
    group_order?: GroupOrder;
    payment_method?: { type?: PaymentMethod };
    amount?: number;
    currency?: CurrencyCode;
  }
}

export enum GroupOrderType {
  STAY = "STAY",
  BOOKING = "BOOKING",
  TAKE_AWAY = "TAKE_AWAY",
  WAITING_STAY = "WAITING_STAY",
  SHIPPING = "SHIPPING",
  AT_STORE = "AT_STORE",
  AT_COUNTER_BENEFIT = "AT_COUNTER_BENEFIT",
  BENEFIT = "BENEFIT",
  GOODS_MALL = "GOODS_MALL",
}

/**
 * Has the values of GroupOrderType except WAITING_STAY, and adds ORDER, BILL, CHECKIN and
 * MEMBER_JOIN.
 */
export enum OrderAction {
  BOOKING = "BOOKING",
  STAY = "STAY",
  SHIPPING = "SHIPPING",
  TAKE_AWAY = "TAKE_AWAY",
  AT_STORE = "AT_STORE",
  ORDER = "ORDER",
  BILL = "BILL",
  CHECKIN = "CHECKIN",
  MEMBER_JOIN = "MEMBER_JOIN",
  AT_COUNTER_BENEFIT = "AT_COUNTER_BENEFIT",
  BENEFIT = "BENEFIT",
  GOODS_MALL = "GOODS_MALL",
}

/** BOOM means that the customer did not appear. */
export enum OrderStatus {
  IN_PROGRESS = "IN_PROGRESS",
  WAITING_PAYMENT = "WAITING_PAYMENT",
  DONE = "DONE",
  DELIVERED = "DELIVERED",
  BOOM = "BOOM",
  CANCELLED = "CANCELLED",
  PENDING_CANCEL = "PENDING_CANCEL",
  REJECTED_CANCEL = "REJECTED_CANCEL",
}

/**
 * A pending cancellation is "WAITING_CANCEL" for an item but "PENDING_CANCEL" in OrderStatus.
 */
export enum OrderItemStatus {
  ORDER = "ORDER",
  PENDING = "PENDING",
  CANCELLED = "CANCELLED",
  WAITING_CANCEL = "WAITING_CANCEL",
}

export enum ProgressState {
  PENDING = "PENDING",
  DONE = "DONE",
  CANCELLED = "CANCELLED",
}

export enum CancelStatus {
  PENDING_CANCEL = "PENDING_CANCEL",
  PENDING_CANCEL_BY_BUSINESS = "PENDING_CANCEL_BY_BUSINESS",
  REJECTED_CANCEL = "REJECTED_CANCEL",
  /**
   * The value is that of OrderStatus.CANCELLED, not the member's name;
   * OrderEventType.APPROVED_CANCEL does hold "APPROVED_CANCEL".
   */
  APPROVED_CANCEL = "CANCELLED",
  RESTORE_CANCEL = "RESTORE_CANCEL",
}

export enum CancelRequestType {
  TYPE_ADMIN_APPROVE = "TYPE_ADMIN_APPROVE",
  TYPE_ADMIN_REJECT = "TYPE_ADMIN_REJECT",
  TYPE_USER_RECALL_CANCEL_REQUEST = "TYPE_USER_RECALL_CANCEL_REQUEST",
  TYPE_USER_CANCEL_REQUEST = "TYPE_USER_CANCEL_REQUEST",
}

/** The predefined notes for orders and bookings. OTHER means a typed text. */
export enum OrderNote {
  NOTE_1 = "note_1",
  NOTE_2 = "note_2",
  NOTE_3 = "note_3",
  AT_STORE_NOTE_1 = "at_store_note_1",
  AT_STORE_NOTE_2 = "at_store_note_2",
  OTHER = "other",
}

export enum OrderActorKind {
  CUSTOMER = "customer",
  ANONYMOUS = "anonymous",
  STAFF = "staff",
}

export enum ViewerRole {
  STAFF = "STAFF",
  CUSTOMER = "CUSTOMER",
  EMPTY = "",
}

export enum PrintTarget {
  KITCHEN = "KITCHEN",
  DEFAULT = "DEFAULT",
}

/** The initial tab on the screen of a group order. */
export enum OrderEntryTab {
  /**
   * This is 0 and therefore falsy: test a tab against undefined, or MENU is taken for a missing
   * one.
   */
  MENU,
  CHAT,
}

export enum OrderEntrySource {
  SCAN_QRCODE,
  BOOKING_DETAIL,
}

/**
 * Delivery is "SHIP" here but "SHIPPING" in GroupOrderType and OrderAction, so the values need a
 * mapping.
 */
export enum OrderActionMode {
  NONE = "NONE",
  PLUS_MENU = "PLUS_MENU",
  SHIP = "SHIP",
  SHIP_WAITING_CANCEL = "SHIP_WAITING_CANCEL",
  SHIP_PAYMENT_LATER = "SHIP_PAYMENT_LATER",
  STAY = "STAY",
}

export enum KioskActionType {
  ACTION_QUEUE = "ACTION_QUEUE",
  ACTION_TAKE_AWAY = "ACTION_TAKE_AWAY",
  ACTION_SHIP = "ACTION_SHIP",
  ACTION_AT_STORE = "ACTION_AT_STORE",
}
