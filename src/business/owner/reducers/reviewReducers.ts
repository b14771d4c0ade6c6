/*
 * Keeps reviews in two lists, each with a summary of its total and its counts per star. Loaded
 * pages fill a list and replace its summary. An owner's answer moves a review from
 * `clientUnRateList` to `adminRatedList` and shifts its count from one summary to the other. Edits
 * and deletions name only an id, so they look in both lists.
 */
import type { PayloadAction } from "@reduxjs/toolkit";
import { findById, type Id, moveFirst, patchEntry, putPage, removeEntry, sameId } from "@/business/lists/recordLists";
import type {
  BusinessReview,
  ReviewStarSummary,
  OwnerBusinessState as State,
} from "@/business/owner/OwnerBusinessState";
import type { SavedReview } from "@/services/api/BusinessClientService";

interface ReviewPage {
  page?: number;
  reviews?: BusinessReview[];
  total?: number;
  stars?: ReviewStarSummary["number_of_reviews_by_star"];
}

/**
 * Each page brings its own summary, which replaces the stored one as a whole. Only `page` 1 passes
 * `true` to `putPage`; a missing page counts as a later one.
 */
const reviewPages =
  (list: "clientUnRateList" | "adminRatedList", summary: "numberStarUnRate" | "numberStarRated") =>
  (state: State, { payload: { page, reviews, total, stars } }: PayloadAction<ReviewPage>) => {
    state[summary] = { number_of_reviews_by_star: stars, total };
    state[list] = putPage(state[list], reviews, page === 1);
  };

/**
 * A missing total counts as 0, and a total never drops below it: at 0, a change of -1 leaves 0. A
 * star without a row gets no new row.
 */
function countReview(summary: ReviewStarSummary, { star_number }: BusinessReview, change: 1 | -1): void {
  const total = (summary.total ?? 0) + change;
  if (total >= 0) summary.total = total;
  for (const row of summary.number_of_reviews_by_star ?? []) {
    if (sameId(row.star, star_number)) row.number_of_reviews += change;
  }
}

export const reviewReducers = {
  fetchAdminUnRatingList: reviewPages("clientUnRateList", "numberStarUnRate"),
  fetchAdminRatedList: reviewPages("adminRatedList", "numberStarRated"),

  adminReplyRatingSuccess(state: State, { payload: { response } }: PayloadAction<{ response: BusinessReview }>) {
    state.clientUnRateList = removeEntry(state.clientUnRateList, response.id);
    state.adminRatedList = moveFirst(state.adminRatedList, response);
    // The two calls belong together: totals of 3 and 5 become 2 and 6.
    countReview(state.numberStarUnRate, response, -1);
    countReview(state.numberStarRated, response, 1);
  },
  /** Adds the answer to the review, but does not move it to the answered ones. */
  adminReplyRatingCustomerSuccess(state: State, { payload }: PayloadAction<{ response: BusinessReview }>) {
    const { id, can_reply, reply_message } = payload.response;
    state.clientUnRateList = patchEntry(state.clientUnRateList, id, { can_reply, reply_message });
  },

  updateBusinessListReviewSuccess(state: State, { payload }: PayloadAction<{ review_id?: Id; response: SavedReview }>) {
    if (!payload.review_id) return;
    const { review_id, star_number, images, message } = payload.response;
    // The joined array is new, but its elements are still the stored reviews, so assigning to the
    // one found changes the state.
    const review = findById([...state.clientUnRateList, ...state.adminRatedList], review_id);
    if (review) Object.assign(review, { star_number, images, message });
  },
  deleteBusinessListReviewSuccess(state: State, { payload }: PayloadAction<{ review_id?: Id }>) {
    state.clientUnRateList = removeEntry(state.clientUnRateList, payload.review_id);
    state.adminRatedList = removeEntry(state.adminRatedList, payload.review_id);
  },
};
