export type { Booking } from "@/services/api/business/records";

/**
 * The re-export above makes this file a module, so this block merges fields into the existing
 * `Booking` instead of declaring a new module.
 */
declare module "@/services/api/business/records" {
  interface Booking {
    status?: BookingStatus;
    can_review?: boolean;
  }
}

/** BOOMED is a no-show. */
export enum BookingStatus {
  WAITING_PAYMENT = "waiting_payment",
  IS_WAITING_CONFIRM = "is_waiting_confirm",
  CONFIRMED = "confirmed",
  CANCELED = "canceled",
  BOOMED = "boomed",
  COMPLETED = "completed",
  ALL = "all",
}

/**
 * Only "completed" and "boomed" are spelled as in BookingStatus. A cancellation is split here by
 * its cause, for example "cancel_by_customer" against the single "canceled", so a history value
 * cannot be used as a status.
 */
export enum BookingHistoryStatus {
  CREATED = "created",
  COMPLETED = "completed",
  CANCELED_BY_CUSTOMER = "cancel_by_customer",
  CANCELED_BY_BUSINESS = "cancel_by_business",
  CANCELED_BY_DELETED_BUSINESS = "cancel_by_deleted_business",
  CANCELED_BY_DEACTIVATE_BUSINESS = "cancel_by_deactivate_business",
  CANCELED_BY_DEACTIVATE_PRODUCT = "cancel_by_deactivate_product",
  BOOMED = "boomed",
  REVIEWED = "reviewed",
}

export enum ConfirmState {
  PENDING = "PENDING",
  SUCCESS = "SUCCESS",
  AUTO_SUCCESS = "AUTO_SUCCESS",
}

export enum ReviewItemKind {
  POINT = "POINT",
  TEM = "TEM",
}
