/*
 * Checks which booking form is opened for a product and with what parameters. Navigation is
 * replaced by a mock, so each case calls the function and compares the last call. The hotel cases
 * cover the choice of rent type, the others the booking's source.
 */
import { expect, test, vi } from "vitest";
import { BusinessCategory } from "@/business/vocabulary/businesses";
import { ProductType, RentType } from "@/business/vocabulary/products";
import type { BookingParameters } from "@/business/vocabulary/routes";
import { BookingSource } from "@/formats/BookingSource";
import { navigate } from "@/kit/navigation/navigation";
import { RouteName } from "@/kit/navigation/RouteName";
import { navigateToCreateBooking } from "./navigateToCreateBooking";

// Vitest lifts this above the imports, so the tested module receives the mock as well.
vi.mock("@/kit/navigation/navigation", () => ({ navigate: vi.fn() }));

const { RENT_BY_DAY, RENT_BY_HOUR } = RentType;
/**
 * The hotel area sends the booking to the hotel form, and the business id must win over the
 * caller's.
 */
const room = (type: ProductType) => ({ type, business: { id: "hotel", business_areas: [BusinessCategory.HOTEL] } });
const link = { booking_type: RENT_BY_DAY };

// In the first two rows the room allows one rent type, which overrules the caller. In the third
// the caller's RENT_BY_HOUR beats the link's RENT_BY_DAY. In the last only the link names a type,
// and the id "other" gives way to "hotel".
test.each<[BookingParameters, RentType]>([
  [{ product: room(ProductType.STAY_ONLY), rentType: RENT_BY_HOUR }, RENT_BY_DAY],
  [{ product: room(ProductType.RENT_ONLY), rentType: RENT_BY_DAY }, RENT_BY_HOUR],
  [{ product: room(ProductType.RENT_AND_STAY), rentType: RENT_BY_HOUR, queryData: link }, RENT_BY_HOUR],
  [{ product: room(ProductType.RENT_AND_STAY), queryData: link, businessId: "other" }, RENT_BY_DAY],
])("a hotel's form gets the rent type of the room, else the caller's, else the link's (%#)", (given, rentType) => {
  navigateToCreateBooking(given);
  expect(navigate).toHaveBeenLastCalledWith(RouteName.CLIENT_BOOKING_CREATE_NEW, {
    ...given,
    rentType,
    businessId: "hotel",
    source: BookingSource.CUSTOMER,
  });
});

test.each([
  [undefined, BookingSource.BUSINESS_MEMBER],
  [BookingSource.CUSTOMER, BookingSource.CUSTOMER],
])("any other product goes to the general form, with the source %s as %s", (source, sent) => {
  // The product names no business, so it takes the general form and "b" remains. A missing source
  // is derived from the product's membership flag; a given one is kept.
  const given = { product: { type: ProductType.STAY_ONLY, is_business_member: true }, businessId: "b", source };
  navigateToCreateBooking(given);
  expect(navigate).toHaveBeenLastCalledWith(RouteName.CLIENT_BOOKING_CREATE, { ...given, source: sent });
});
