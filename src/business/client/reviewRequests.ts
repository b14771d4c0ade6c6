/** Requests about reviews of bookings. Each action has the name of its type. */
import type { Id } from "@/business/lists/recordLists";
import { deleteBusinessListReviewSuccess, updateBusinessListReviewSuccess } from "@/business/owner/ownerSlice";
import { withUploadedImages } from "@/business/requests/withUploadedImages";
import type { MessageFile } from "@/database/records/MessageContent";
import type { OpaqueRecord } from "@/database/schema/columns";
import { UploadSource } from "@/foundation/constants/UploadSource";
import { appStore } from "@/foundation/state/appStore";
import { PAGE_SIZE } from "@/kit/lists/Paging";
import type { PickedFile } from "@/media";
import { BusinessClientService } from "@/services/api/BusinessClientService";
import type { PageRequest } from "@/services/api/business/businessApi";
import { FileService } from "@/services/api/FileService";
import { defineRequest, sendingRequest } from "@/services/requests/defineRequest";
import { joinEqualRequests, sayIfUnconfirmed } from "@/services/requests/unlistedCreation";
import { clientReviewSuccess } from "./clientSlice";

/**
 * Picture is PickedFile when a review is created, as its files still need an upload, and
 * MessageFile when a review is updated.
 */
interface ReviewForm<Picture> extends OpaqueRecord {
  message?: string | null;
  /** The pictures that are already stored by the service. */
  images?: MessageFile[];
  /** The pictures that the form shows. */
  imagesSelected?: Picture[];
}

/** Removes the fields that only the form needs. */
function toReview({ imagesSelected, menu_review, business_review, ...review }: ReviewForm<MessageFile>) {
  // Trims a copy and leaves the form itself untouched: " good " is sent as "good". A null, missing
  // or empty message skips the trim and is sent as it is.
  return review.message ? { ...review, message: review.message.trim() } : review;
}

/**
 * Adapts a paged service method to actions that take only a page: { page: 2 } becomes page_number
 * 2 with PAGE_SIZE as page_count. The method is called without its object.
 */
const byPage =
  (operation: (request: PageRequest) => Promise<unknown>) =>
  ({ page }: { page: number }) =>
    operation({ page_number: page, page_count: PAGE_SIZE });

export const CLIENT_BOOK_NOTE_RATE_YET = defineRequest(
  "CLIENT_BOOK_NOTE_RATE_YET",
  byPage(BusinessClientService.fetchClientBookNotRatedYetList),
);

export const CLIENT_BOOK_RATED_LIST = defineRequest(
  "CLIENT_BOOK_RATED_LIST",
  byPage(BusinessClientService.fetchClientBookRatedList),
);

export const CLIENT_FETCH_BUSINESS_RATE_LIST = sendingRequest(
  "CLIENT_FETCH_BUSINESS_RATE_LIST",
  BusinessClientService.fetchClientBusinessRateList,
);

export const CLIENT_FETCH_PRODUCT_RATE_LIST = sendingRequest(
  "CLIENT_FETCH_PRODUCT_RATE_LIST",
  BusinessClientService.fetchClientProductRateList,
);

/**
 * Uploads come first, since the review has to carry the stored pictures. If the upload fails, no
 * review is created.
 */
export const CLIENT_CREATE_BOOK_RATE_COMMENT = sendingRequest(
  "CLIENT_CREATE_BOOK_RATE_COMMENT",
  joinEqualRequests(async (form: ReviewForm<PickedFile>) => {
    const files = form.imagesSelected?.map(({ file }) => file);
    // Newly picked files replace form.images and are not added to them. A missing selection and an
    // empty one both keep form.images.
    const images = files?.length ? await FileService.uploadFiles(files, UploadSource.DEFAULT) : form.images;
    // The images must follow the spread, because toReview still carries the form's own images and
    // the last value wins.
    const review = await sayIfUnconfirmed(BusinessClientService.createBookRateComment({ ...toReview(form), images }));
    appStore.dispatch(clientReviewSuccess(review));
    return review;
  }),
);

export const CLIENT_UPDATE_BOOK_RATE_COMMENT = sendingRequest(
  "CLIENT_UPDATE_BOOK_RATE_COMMENT",
  async (form: ReviewForm<MessageFile>) => {
    // The selection is passed separately, because toReview has already removed it from the form.
    const request = await withUploadedImages(toReview(form), form.imagesSelected);
    const review = await BusinessClientService.updateBookRateComment(request);
    // The same review can be held by the client's slice and by the owner's list, so both get the
    // service's answer. The identifier is taken from that answer and not from the form.
    appStore.dispatch(clientReviewSuccess(review));
    appStore.dispatch(updateBusinessListReviewSuccess({ review_id: review.review_id, response: review }));
    return review;
  },
);

/**
 * The answer is ignored: the identifier of the review to remove comes from the request's own
 * argument. The callback updates the owner's list, not the client's slice.
 */
export const CLIENT_DELETE_BOOK_RATE_COMMENT = defineRequest(
  "CLIENT_DELETE_BOOK_RATE_COMMENT",
  ({ review_id }: { review_id: Id }) => BusinessClientService.deleteBookRateComment({ review_id }),
  { afterCallback: (_answer, { review_id }) => appStore.dispatch(deleteBusinessListReviewSuccess({ review_id })) },
);
