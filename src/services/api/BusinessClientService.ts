/*
 * Gives the customer's screens their calls about business profiles, products, bookings, vouchers,
 * stamps and reviews. The calls are built at import from the `businessApi` factories, each with
 * its path and, for a few, the answer field `id`. Where `inShape` wraps a call, the answer also
 * passes through a shape that applies `ENTRY_SHAPE` to a single entry or to the entries of a list.
 * There is no state here, so paging and keeping answers are up to the caller.
 */
import type { MessageFile } from "@/database/records/MessageContent";
import type { OpaqueRecord } from "@/database/schema/columns";
import type { BookingSource } from "@/formats/BookingSource";
import { ServicePath } from "@/foundation/constants/ServicePath";
import { inShape } from "@/services/http/neededData";
import { businessApi, type PageRequest, type Position } from "./business/businessApi";
import { type Booking, type Business, ENTRY_SHAPE, type Product, type Voucher } from "./business/records";

/**
 * The detail call names only `id` as an answer field. Treat the rest of the returned `Business` as
 * possibly missing, above all when `return_all` is not set.
 */
export interface BusinessDetailRequest extends Position {
  business_id: string;
  /** Also returns the menu, the products and the caller's present orders and bookings. */
  return_all?: boolean;
}

/**
 * No field is required, so the compiler accepts even an empty booking, and the caller has to fill
 * in what its case needs. The answer of `createBooking` is `unknown` and must be examined before
 * use.
 */
export interface BookingRequest {
  product_id?: string;
  number_of_adults?: number;
  number_of_child?: number;
  /**
   * Dates and times in this request are plain texts, so a `Date` has to be formatted before it
   * gets here.
   */
  arrival_date?: string;
  arrival_time?: string;
  voucher_id?: string;
  use_points?: number;
  booking_person_name?: string;
  booking_person_phone?: string;
  note?: string;
  reward_ids?: readonly string[];
  order_id?: string;
  /**
   * Typed as bare objects: the compiler checks none of their fields, here or in
   * `StampListRequest`.
   */
  order_data?: readonly object[];
  payment_method?: string;
  booking_at?: string;
}

export interface BookingCancellation {
  booking_id: Booking["id"];
  cancel_reason?: string;
  cancel_reason_type?: string;
}

/**
 * Business, booking and order are all optional, and the type does not say which of them a request
 * needs.
 */
export interface StampListRequest extends PageRequest {
  business_id?: string;
  booking_id?: Booking["id"];
  order_id?: string;
  order_data?: readonly object[];
}

/**
 * Either list may be missing even after the shape check, so a reader has to allow for `undefined`
 * in both.
 */
export interface VoucherList {
  vouchers?: Voucher[];
  nearby_vouchers?: Voucher[];
}

/**
 * Used for the home list and for the products of a voucher. It declares neither a total nor a
 * cursor, so a caller cannot read from it whether another page follows.
 */
export interface ProductPage {
  products?: Product[];
}

/**
 * `product` is one entry and `related_products` a list, which is why only the second has brackets
 * in the shape. Since `product` is optional, a screen has to cope without it.
 */
export interface ProductDetail {
  product?: Product;
  related_products?: Product[];
}

export interface SavedReview {
  /** The id of the booking that was reviewed. */
  booking?: Booking["id"];
  /**
   * Text or number, like the argument of `deleteBookRateComment`, so an id can be sent back as it
   * came. Do not compare two ids with `===` directly: "7" and 7 would count as different reviews.
   */
  review_id?: string | number;
  star_number?: number;
  images?: MessageFile[];
  message?: string;
}

/**
 * The same client serves `BusinessOwnerService`, so a path means the same in both.
 * `fetchProductPrice` here and `fetchPriceAdjustmentList` there use one and the same path.
 */
const { command, forOptional, forRecord } = businessApi;

/** The customer's side of businesses. Answers of the type `unknown` are passed on unchecked. */
export const BusinessClientService = {
  clientGetDetailBusiness: forRecord<BusinessDetailRequest, Business>("client/profile/detail", "id"),
  clientFetchAnnouncementDetail: forRecord<OpaqueRecord, OpaqueRecord>("client/announcement/detail"),
  fetchPaymentMethodList: forOptional<{ order_id?: string }, unknown>("client/payment/method/list"),

  fetchHomeProductList: inShape(
    { products: [ENTRY_SHAPE] },
    forRecord<PageRequest, ProductPage>("client/product/home-list"),
  ),
  fetchProductsInBusiness: forOptional<OpaqueRecord, unknown>("client/product/list"),
  fetchProductDetail: inShape(
    { product: ENTRY_SHAPE, related_products: [ENTRY_SHAPE] },
    forRecord<Position & { product_id: string; view_source: BookingSource }, ProductDetail>("client/product/detail"),
  ),
  fetchBookingProductDetail: forRecord<Position & { product_id: string; order_id?: string }, OpaqueRecord>(
    "client/product/booking-product",
  ),
  requestProductViewed: command<{ product_id: string }>("client/product/view"),
  fetchProductByVoucherId: inShape(
    { products: [ENTRY_SHAPE] },
    forRecord<PageRequest & Position & { voucher_id: string; only_include_allow_booking: boolean }, ProductPage>(
      "client/product/voucher-product-list",
    ),
  ),
  fetchProductPrice: forOptional<OpaqueRecord, unknown>(ServicePath.PRICE_ADJUSTMENT_LIST),

  fetchBookingDetail: forRecord<{ booking_id: Booking["id"] }, OpaqueRecord>("client/booking/detail"),
  createBooking: forOptional<BookingRequest, unknown>("client/booking/create"),
  clientCancelBooking: forRecord<BookingCancellation, Booking>("client/booking/cancel", "id"),

  fetchVoucherList: inShape(
    { vouchers: [ENTRY_SHAPE], nearby_vouchers: [ENTRY_SHAPE] },
    forRecord<OpaqueRecord, VoucherList>("client/voucher/list"),
  ),
  clientFetchListVoucherOrder: forOptional<OpaqueRecord, unknown>("client/voucher/order-voucher-list"),
  getVoucherByCode: forOptional<{ code: string; product_id?: string; business_id?: string }, unknown>(
    "client/voucher/get-by-code",
  ),
  fetchVoucherDetail: forRecord<{ voucher_id: string }, OpaqueRecord>("client/voucher/detail"),
  fetchStampList: forOptional<StampListRequest, unknown>("client/exchangeable-rewards"),

  fetchClientBookNotRatedYetList: forOptional<PageRequest, unknown>("client/review/not-rated-list"),
  fetchClientBookRatedList: forOptional<PageRequest, unknown>("client/review/list"),
  fetchClientBusinessRateList: forOptional<OpaqueRecord, unknown>("client/review/business-review-list"),
  fetchClientProductRateList: forOptional<OpaqueRecord, unknown>("client/review/product-review-list"),
  createBookRateComment: forRecord<OpaqueRecord, SavedReview>("client/review/create"),
  updateBookRateComment: forRecord<OpaqueRecord, SavedReview>("client/review/update"),
  deleteBookRateComment: command<{ review_id: string | number }>("client/review/delete"),
};
