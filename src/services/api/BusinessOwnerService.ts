/*
 * Builds the owner's calls for settings, announcements, imports, refunds and franchise displays,
 * along with lookups of places, categories and opening times. Plain calls come straight from the
 * `businessApi` factories, and `inShape` is put around lookups whose answers need a check. Two
 * helpers make functions that call `post` themselves: `importFrom` first packs a file into a form,
 * and `byShowcase` picks one of two paths by a flag. All of this is set up at import, and no data
 * is kept between calls.
 */
import type { OpaqueRecord } from "@/database/schema/columns";
import type { BookingSource } from "@/formats/BookingSource";
import { getMimeType } from "@/formats/fileKinds";
import { ServicePath } from "@/foundation/constants/ServicePath";
import { inShape } from "@/services/http/neededData";
import { businessApi, type PageRequest } from "./business/businessApi";
import { type Business, type BusinessArea, type DayWorkingTime, ENTRY_SHAPE, PLACE_SHAPE } from "./business/records";

/** The target of a link or a QR code. */
export interface LinkData {
  type?: string;
  /**
   * Any key can be read, but its value may be missing, so test each one before following the link.
   */
  data?: Record<string, string | undefined>;
}

/**
 * Choosing an address takes two calls in this order: `placeAutoComplete` offers predictions for a
 * keyword, then `getPlaceDetail` takes the `place_id` of the chosen one.
 */
export interface PlacePrediction {
  place_id?: string;
  description?: string;
}

export interface Place {
  /** The address line. */
  name?: string;
  country?: string;
  province?: string;
  district?: string;
  ward?: string;
  /**
   * Both coordinates may be missing, and 0 is a valid value for either. Test for `undefined`, not
   * for truthiness.
   */
  latitude?: number;
  longitude?: number;
}

/**
 * Serves two calls with different paths: one under `owner/` for the selected ids and one under
 * `client/` for the product details.
 */
export interface EventProductsRequest extends PageRequest {
  event_id?: string;
  view_source?: BookingSource;
}

export interface BusinessPage {
  businesses?: Business[];
}

const { forList, forOptional, forRecord, post } = businessApi;

/**
 * Makes an import function for a path; members and roles differ in nothing else. A form is used
 * because JSON cannot carry the content of a file.
 */
const importFrom =
  (path: string) =>
  ({ business_id, file }: { business_id: string; file: File }): Promise<unknown> => {
    const form = new FormData();
    form.append("business_id", business_id);
    // A `File` has an empty type when the browser cannot tell it, so `||` is needed: `??` would
    // keep the empty text. "staff.pdf" without a type goes out as `application/pdf`, while a given
    // `text/csv` stays. The type of a `File` is read-only, hence the new one around the same
    // content and name.
    form.append("file", new File([file], file.name, { type: file.type || getMimeType(file.name) }));
    return post(path, form);
  };

/** A franchise brand lists its businesses as hot places and as branches, which have different paths. */
const byShowcase = (hotPlacePath: string, branchPath: string) => (request: OpaqueRecord, isHotPlace: boolean) =>
  post(isHotPlace ? hotPlacePath : branchPath, request);

/**
 * One function under two names in the service. Both send to the same path, so the request alone
 * decides which settings change.
 */
const updateSettings = forOptional<OpaqueRecord, unknown>(ServicePath.UPDATE_BUSINESS_SETTINGS);

/**
 * The owner's side of businesses, and some calls for customers. Answers of the type `unknown` are passed on unchecked.
 */
export const BusinessOwnerService = {
  /** Fails with code 415 for a locked QR code. */
  fetchQrcodeDetail: forRecord<{ qr_id: string }, LinkData>("owner/qr/detail"),
  placeAutoComplete: inShape(
    [{ place_id: "text!", description: "text!" }],
    forList<{ keyword: string }, PlacePrediction>("owner/address/autocomplete-place"),
  ),
  getPlaceDetail: inShape(PLACE_SHAPE, forRecord<{ place_id: string }, Place>("owner/address/place-detail")),

  fetchBusinessCategories: inShape(
    [{ type: "scalar!", name: "text" }],
    forList<void, BusinessArea>("client/business-areas"),
  ),
  fetchBusinessProfileHomeList: inShape(
    { businesses: [ENTRY_SHAPE] },
    forRecord<OpaqueRecord, BusinessPage>("client/profile/home-list"),
  ),
  /** Despite its name, for any day, given as "YYYY-MM-DD". */
  getTodayWorkingTime: inShape(
    { working_times: [{ start_time: "text!", end_time: "text!" }] },
    forRecord<{ business_id: string; date: string }, DayWorkingTime>(
      "client/business-working-time",
      "is_close_date",
      "working_times",
    ),
  ),

  fetchProductSelectorForId: forOptional<EventProductsRequest, unknown>("owner/product/event-product-ids"),
  fetchProductSelectorDetail: forOptional<EventProductsRequest, unknown>("client/product/event-product-list"),
  fetchPriceAdjustmentList: forOptional<OpaqueRecord, unknown>(ServicePath.PRICE_ADJUSTMENT_LIST),

  businessRequestCancelBill: forOptional<OpaqueRecord, unknown>("bill/refund"),
  businessRequestRecallCancelBill: forOptional<{ bill_id: string }, unknown>("bill/cancel-refund"),

  createAnnouncement: forOptional<OpaqueRecord, unknown>("owner/announcement/create"),
  fetchAnnouncementCustomerList: forOptional<OpaqueRecord, unknown>("owner/customer/list"),

  updateBusinessSetting: updateSettings,
  updateReceiveNotification: updateSettings,
  importMember: importFrom("owner/member/import"),
  importRole: importFrom("owner/role/import"),

  // The arrow function delays the request until the call; a bare `post(...)` here would send it at
  // import. The body is an empty record because there is nothing to choose.
  fetchFranchiseBusinessList: () => post("owner/profile/franchise-business-list", {}),
  fetchFranchiseBrandDisplay: byShowcase(
    "owner/franchise-brand/displayed-hot-place-list",
    "owner/franchise-brand/displayed-nationwide-branch-list",
  ),
  updateFranchiseBrandDisplay: byShowcase(
    "owner/franchise-brand/set-displayed-hot-place",
    "owner/franchise-brand/set-displayed-nationwide-branch",
  ),
  updateFranchiseBrandOrderDisplay: forOptional<OpaqueRecord, unknown>(
    "owner/franchise-brand/change-displayed-nationwide-branch-order",
  ),
};
