/** A customer's requests about businesses, bookings and vouchers. Each action has the name of its type. */

import { updateBusinessCurrencyList } from "@/business/wallet/walletSlice";
import type { OpaqueRecord } from "@/database/schema/columns";
import { isNullOrEmpty } from "@/foundation/emptiness";
import { appStore } from "@/foundation/state/appStore";
import {
  type BookingCancellation,
  type BookingRequest,
  BusinessClientService,
  type BusinessDetailRequest,
} from "@/services/api/BusinessClientService";
import type { PageRequest } from "@/services/api/business/businessApi";
import { OrderService } from "@/services/api/OrderService";
import { defineRequest, sendingFields, sendingRequest } from "@/services/requests/defineRequest";
import { joinEqualRequests, sayIfUnconfirmed } from "@/services/requests/unlistedCreation";
import {
  applyBusinessTheme,
  clientCancelBookingSuccess,
  clientGetBusinessDetailSuccess,
  fetchClientBookingSuccess,
  syncBusinessFavorite,
  updateSavedVoucherList,
} from "./clientSlice";

/**
 * Loads a business and spreads it over the state: details, favourites, currencies and theme. The
 * caller also gets the business itself, so it needn't read the state afterwards.
 */
export const CLIENT_DETAIL_BUSINESS = defineRequest(
  "CLIENT_DETAIL_BUSINESS",
  async ({ return_all = true, ...fields }: BusinessDetailRequest) => {
    // `return_all` is true unless the caller passes a value; an explicit false is kept, because
    // the default replaces only undefined.
    const business = await BusinessClientService.clientGetDetailBusiness({ ...fields, return_all });
    // Replaces the stored details as a whole. Nothing is dispatched if the request above fails, so
    // the earlier details then remain.
    appStore.dispatch(clientGetBusinessDetailSuccess(business));
    // Adds or removes the business in the favourites by its `is_following` flag. An answer without
    // the flag leaves the list as it was.
    appStore.dispatch(syncBusinessFavorite([business]));
    appStore.dispatch(updateBusinessCurrencyList({ businessList: [business] }));
    // Changes nothing for a business without brand colours; colours stored earlier for it stay.
    applyBusinessTheme(business);
    return business;
  },
);

export const announcementClientDetail = sendingRequest(
  "announcementClientDetail",
  BusinessClientService.clientFetchAnnouncementDetail,
);

export const fetchPaymentMethodList = sendingFields(
  "fetchPaymentMethodList",
  BusinessClientService.fetchPaymentMethodList,
  ["order_id"],
);

/**
 * Returns the response as well as storing it, so that a caller can read the page it has just asked
 * for.
 */
export const FETCH_CLIENT_BOOKING_LIST = sendingRequest("FETCH_CLIENT_BOOKING_LIST", async (request: PageRequest) => {
  const response = await OrderService.fetchBookingList(request);
  // Page 1 replaces the stored bookings and later pages are added after them. Asking for page 3
  // and then page 1 therefore leaves just the first page.
  appStore.dispatch(fetchClientBookingSuccess({ response, isFirst: request.page_number === 1 }));
  return response;
});

export const CLIENT_FETCH_BOOKING_DETAIL = sendingFields(
  "CLIENT_FETCH_BOOKING_DETAIL",
  BusinessClientService.fetchBookingDetail,
  ["booking_id"],
);

/**
 * Made once for the module, not inside the action, so that successive calls pass through the same
 * wrapper. With a new wrapper per call there would be no earlier request to join.
 */
const createBooking = joinEqualRequests((request: BookingRequest) =>
  sayIfUnconfirmed(BusinessClientService.createBooking(request)),
);

export const CLIENT_CREATE_BOOKING = sendingFields("CLIENT_CREATE_BOOKING", createBooking, [
  "product_id",
  "number_of_adults",
  "number_of_child",
  "arrival_date",
  "arrival_time",
  "voucher_id",
  "use_points",
  "booking_person_name",
  "booking_person_phone",
  "note",
  "reward_ids",
  "order_id",
  "order_data",
  "payment_method",
  "booking_at",
]);

/**
 * Picks out three fields, so other properties on the passed object don't reach the service.
 */
export const CLIENT_BOOKING_CANCEL = sendingRequest(
  "CLIENT_BOOKING_CANCEL",
  async ({ booking_id, cancel_reason, cancel_reason_type }: BookingCancellation) => {
    const booking = await BusinessClientService.clientCancelBooking({ booking_id, cancel_reason, cancel_reason_type });
    // Uses the booking from the answer, not the request, and puts it at the head of the stored
    // list.
    appStore.dispatch(clientCancelBookingSuccess(booking));
    return booking;
  },
);

/**
 * Both lists of the answer feed the same saved ids. Either may be absent, in which case its
 * dispatch changes nothing.
 */
export const CLIENT_FETCH_VOUCHERS = sendingRequest("CLIENT_FETCH_VOUCHERS", async (request: OpaqueRecord) => {
  const answer = await BusinessClientService.fetchVoucherList(request);
  appStore.dispatch(updateSavedVoucherList(answer.nearby_vouchers));
  // Comes second and so has the last word: a voucher saved according to the nearby list but
  // flagged as not saved here ends up removed.
  appStore.dispatch(updateSavedVoucherList(answer.vouchers));
  return answer;
});

/** For a product, no business id is needed. */
export const CLIENT_GET_VOUCHER_BY_CODE = defineRequest(
  "CLIENT_GET_VOUCHER_BY_CODE",
  ({ code, product_id, business_id }: { code: string; product_id?: string; business_id?: string }) =>
    BusinessClientService.getVoucherByCode({ code, product_id, ...(isNullOrEmpty(product_id) && { business_id }) }),
);

/**
 * Callers pass `voucherId`; the service expects `voucher_id`, hence the small translation.
 */
export const CLIENT_FETCH_VOUCHER_DETAIL = defineRequest(
  "CLIENT_FETCH_VOUCHER_DETAIL",
  ({ voucherId }: { voucherId: string }) => BusinessClientService.fetchVoucherDetail({ voucher_id: voucherId }),
);

/**
 * Answers of this request, like those of the announcement and stamp requests, are not put into the
 * state here; they go to the caller.
 */
export const ClientFetchListVoucherOrder = sendingRequest(
  "ClientFetchListVoucherOrder",
  BusinessClientService.clientFetchListVoucherOrder,
);

export const CLIENT_FETCH_STAMP_LIST = sendingFields("CLIENT_FETCH_STAMP_LIST", BusinessClientService.fetchStampList, [
  "page_number",
  "business_id",
  "booking_id",
  "page_count",
  "order_id",
  "order_data",
]);
