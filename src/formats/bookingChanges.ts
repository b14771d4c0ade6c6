/** The values with which the booking service is told about a change of a booking. */

export enum BookingCancelReason {
  CHANGE_TIME = "CHANGE_TIME",
  CHANGE_CANT_COME = "CANT_COME",
  CHANGE_RESERVATION = "CHANGE_RESERVATION",
  OTHER = "OTHER",
  DEACTIVATE_BUSINESS = "DEACTIVATE_BUSINESS",
  DEACTIVATE_PRODUCT = "DEACTIVATE_PRODUCT",
  DISASTER = "DISASTER",
  UNDER_REPAIR = "UNDER_REPAIR",
}

export enum BookingContactChoice {
  CONTACT_RESTAURANT = 0,
  CANCEL_BOOKING = 1,
}
