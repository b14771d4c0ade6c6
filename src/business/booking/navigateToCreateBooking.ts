import { isHotelBusiness } from "@/business/vocabulary/businesses";
import { ProductType, RentType } from "@/business/vocabulary/products";
import type { BookingParameters } from "@/business/vocabulary/routes";
import { getBookingSource } from "@/formats/BookingSource";
import { navigate } from "@/kit/navigation/navigation";
import { RouteName } from "@/kit/navigation/RouteName";

/** Returns the only rent type of a room that has no other. */
function chooseRentType({ product, rentType, queryData }: BookingParameters): RentType | undefined {
  if (product?.type === ProductType.STAY_ONLY) return RentType.RENT_BY_DAY;
  if (product?.type === ProductType.RENT_ONLY) return RentType.RENT_BY_HOUR;
  return rentType ?? queryData?.booking_type;
}

/** Opens the booking form for a product. Hotels have a different form. */
export function navigateToCreateBooking(given: BookingParameters): void {
  const { product } = given;
  const booking = {
    ...given,
    source: given.source ?? getBookingSource(product),
    businessId: product?.business?.id ?? given.businessId,
  };
  if (isHotelBusiness(product?.business)) {
    navigate(RouteName.CLIENT_BOOKING_CREATE_NEW, { ...booking, rentType: chooseRentType(given) });
  } else {
    navigate(RouteName.CLIENT_BOOKING_CREATE, booking);
  }
}
