/** Requests to the owner's side of the business service. Each action has the name of its type. */
import { syncBusinessFavorite, toggleHomeLoading } from "@/business/client/clientSlice";
import { withUploadedImages } from "@/business/requests/withUploadedImages";
import type { MessageFile } from "@/database/records/MessageContent";
import type { OpaqueRecord } from "@/database/schema/columns";
import { appStore } from "@/foundation/state/appStore";
import { setNeedFetchBusinessCategories } from "@/foundation/storage/cursors";
import { PAGE_SIZE } from "@/kit/lists/Paging";
import { BusinessOwnerService, type EventProductsRequest } from "@/services/api/BusinessOwnerService";
import { defineRequest, sendingFields, sendingRequest } from "@/services/requests/defineRequest";
import { joinEqualRequests, sayIfUnconfirmed } from "@/services/requests/unlistedCreation";
import { fetchBusinessCategoriesSuccess } from "./ownerSlice";

/**
 * Copies just the paging fields, so anything else in the request is not passed on. A missing
 * `page_count` becomes `PAGE_SIZE`; a missing `page_number` stays missing.
 */
const toEventPage = ({ event_id, page_number, page_count = PAGE_SIZE }: EventProductsRequest) => ({
  event_id,
  page_number,
  page_count,
});

export const FETCH_PRODUCT_ID = defineRequest(
  "FETCH_PRODUCT_ID",
  ({ request }: { request: EventProductsRequest }) =>
    BusinessOwnerService.fetchProductSelectorForId(toEventPage(request)),
  { skipsOnStart: true },
);

/**
 * Adds `view_source` by hand, because `toEventPage` leaves it out.
 */
export const FETCH_PRODUCT_SELECTOR_DETAIL = defineRequest(
  "FETCH_PRODUCT_SELECTOR_DETAIL",
  ({ request }: { request: EventProductsRequest }) =>
    BusinessOwnerService.fetchProductSelectorDetail({ ...toEventPage(request), view_source: request.view_source }),
  { skipsOnStart: true },
);

export const FetchBusinessCategories = defineRequest("FetchBusinessCategories", async () => {
  const areas = await BusinessOwnerService.fetchBusinessCategories();
  // Written only after the service has answered, so a failed fetch leaves the earlier time in
  // place.
  setNeedFetchBusinessCategories(new Date().toISOString());
  appStore.dispatch(fetchBusinessCategoriesSuccess(areas));
  return areas;
});

/**
 * The loading flag of the home screen is turned off on two paths, here after a failure and in
 * `afterCallback` after a success. Dropping either would leave the flag on.
 */
export const fetchBusinessProfileHomeList = defineRequest(
  "fetchBusinessProfileHomeList",
  ({ request }: { request: OpaqueRecord }) =>
    BusinessOwnerService.fetchBusinessProfileHomeList(request).catch((error) => {
      appStore.dispatch(toggleHomeLoading(false));
      // Thrown again, so that the request still counts as failed for its caller.
      throw error;
    }),
  {
    afterCallback({ businesses }) {
      appStore.dispatch(toggleHomeLoading(false));
      // Receives the businesses of the answer, so that favourites follow what the service
      // reported.
      appStore.dispatch(syncBusinessFavorite(businesses));
    },
  },
);

export const businessCancelBill = sendingRequest("businessCancelBill", BusinessOwnerService.businessRequestCancelBill);

/**
 * Names the one field taken for the request, unlike the neighbouring bill request, which lists
 * none.
 */
export const businessRecallCancelBill = sendingFields(
  "businessRecallCancelBill",
  BusinessOwnerService.businessRequestRecallCancelBill,
  ["bill_id"],
);

export const announcementCustomerList = sendingRequest(
  "announcementCustomerList",
  BusinessOwnerService.fetchAnnouncementCustomerList,
);

export const CreateAnnouncement = sendingRequest(
  "CreateAnnouncement",
  joinEqualRequests(async (form: OpaqueRecord & { images?: MessageFile[] }) => {
    // The images go first, because the announcement is built from the result of the upload. If the
    // upload fails, nothing is created.
    const request = await withUploadedImages(form, form.images);
    // Hands over the pending promise rather than its result, so that a failure of the creation
    // reaches `sayIfUnconfirmed` too.
    return sayIfUnconfirmed(BusinessOwnerService.createAnnouncement(request));
  }),
);
