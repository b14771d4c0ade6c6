/** Who made a booking. */
export enum BookingSource {
  CUSTOMER = "customer",
  BUSINESS_MEMBER = "business_member",
}

/**
 * A missing user or flag counts as `CUSTOMER`; only a truthy flag gives `BUSINESS_MEMBER`.
 */
export const getBookingSource = (user: { is_business_member?: boolean } | null | undefined): BookingSource =>
  user?.is_business_member ? BookingSource.BUSINESS_MEMBER : BookingSource.CUSTOMER;
