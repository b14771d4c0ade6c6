/** Events of orders, and the messages and notifications about them. */

declare module "@/foundation/events/AppEvent" {
  // `AppEvent` needs no import, since an augmentation sees the declarations of the module that it
  // extends. The type of `key` is a single enum member, so a payload with another key does not
  // compile.
  interface AppEventPayloads {
    /** `groupId` is empty if the order is in no group order. */
    [AppEvent.ACTION_KIOSK]: { groupId: string; key: AppEvent.ACTION_KIOSK_ORDER_CREATED };
  }
}

export enum OrderEventType {
  DEPOSIT = "DEPOSIT",
  NEW_ORDER = "NEW_ORDER",
  UPDATE_ORDER = "UPDATE_ORDER",
  REQUEST_CANCEL = "REQUEST_CANCEL",
  BUSINESS_CANCEL = "BUSINESS_CANCEL",
  CANCELLED = "CANCELLED",
  APPROVED_CANCEL = "APPROVED_CANCEL",
  REJECTED_CANCEL = "REJECTED_CANCEL",
  RECALL_CANCEL = "RECALL_CANCEL",
  CHECKIN = "CHECKIN",
}

export enum GroupOrderSocketAction {
  NEW_GROUP = "NEW_GROUP",
  UPDATE_GROUP = "UPDATE_GROUP",
  CHANGED_TABLE = "CHANGED_TABLE",
  COMBINE_GROUP = "COMBINE_GROUP",
}

/**
 * ACTION_KIOSK here is not the key used in the payloads above, which belongs to AppEvent.
 * TypeScript does not accept a member of one enum for another, even with equal text.
 */
export enum KioskEventKey {
  ACTION_KIOSK = "ACTION_KIOSK",
  ACTION_GROUP_ORDER = "ACTION_GROUP_ORDER",
  ACTION_REMOVE_GROUP_ORDER = "ACTION_REMOVE_GROUP_ORDER",
  ACTION_KIOSK_GROUP_UPDATE = "ACTION_KIOSK_GROUP_UPDATE",
}

export enum OrderScreenAction {
  ACTION_OPEN_ORDER_SUMMARY = "ACTION_OPEN_ORDER_SUMMARY",
  ACTION_OPEN_ORDER_BILL = "ACTION_OPEN_ORDER_BILL",
  ACTION_OPEN_PAYMENT = "ACTION_OPEN_PAYMENT",
  ACTION_CREATE_NEW_MESSAGE = "ACTION_CREATE_NEW_MESSAGE",
  ACTION_UPDATE_KITCHEN_ORDER = "ACTION_UPDATE_KITCHEN_ORDER",
}

export enum BusinessMessageKind {
  ORDER_MENU = "ORDER_MENU",
  STAY = "STAY",
  BOOKING = "BOOKING",
  QUEUE = "QUEUE",
  KITCHEN = "KITCHEN",
  BILL = "BILL",
}

/**
 * The values carry the prefix "USER_", which keeps them apart from BusinessMessageKind: STAY is
 * "USER_STAY" here but "STAY" there.
 */
export enum UserOrderMessageKind {
  ORDER_MENU = "USER_ORDER_MENU",
  GOODS_MALL = "USER_GOODS_MALL",
  STAY = "USER_STAY",
  BOOKING = "USER_BOOKING",
  QUEUE = "USER_QUEUE",
  ORDER_FINISH = "USER_ORDER_FINISH",
}

/**
 * Only NEW_ORDER has the same text as in OrderEventType; a cancelled order is "ORDER_CANCELLED"
 * here and "CANCELLED" there.
 */
export enum OrderNotificationKind {
  NEW_ORDER = "NEW_ORDER",
  ORDER_DONE = "ORDER_DONE",
  ORDER_CANCELLED = "ORDER_CANCELLED",
}

/** The message `type` of a notification about a new app version. */
export const UPDATE_APP_VERSION = "UPDATE_APP_VERSION";
