/*
 * Holds the customer's businesses, bookings, queues, searches, votes and vouchers, and changes
 * them through reducers. Requests dispatch the actions, the reducers update the Immer draft, and
 * the rules for lists come from the shared list helpers. Login and logout restore the initial
 * state. Changes to recent searches are also written to local storage by watchers at the end,
 * which read the list after the reducer has trimmed it.
 */
import { createSlice, isAnyOf, type PayloadAction } from "@reduxjs/toolkit";
import { findById, type Id, moveFirst, patchEntry, putPage, sameId, upsertFirst } from "@/business/lists/recordLists";
import { unfailingSlices } from "@/business/unfailing";
import type { Booking } from "@/business/vocabulary/bookings";
import type { Business, QueueEntry } from "@/business/vocabulary/businesses";
import type { Voucher } from "@/business/vocabulary/vouchers";
import type { OpaqueRecord } from "@/database/schema/columns";
import { appStore, readState } from "@/foundation/state/appStore";
import { loginSuccess } from "@/foundation/state/authSlice";
import { setRecentlyResearch } from "@/foundation/storage/profile";
import type { BusinessTheme } from "@/kit/theme/useBusinessTheme";
import type { BookingPage } from "@/services/api/OrderService";
import { watchAction } from "@/services/requests/watchRequest";
import { LOGOUT } from "@/services/session/actions";
import { type BusinessVote, initialClientState } from "./ClientBusinessState";
import { favouriteReducers } from "./favouriteReducers";

/**
 * Applied both when a whole list is set and when a term is added, so neither way can exceed it.
 */
const MOST_RECENT_SEARCHES = 5;

/** The owner's slice has the same name, and so the same prefix for its action types. */
export const clientSlice = createSlice({
  name: "business",
  reducerPath: "client",
  initialState: initialClientState,
  reducers: {
    ...favouriteReducers,

    toggleHomeLoading(state, { payload }: PayloadAction<boolean>) {
      state.isLoading = payload;
    },
    // Replaces the data with a shallow copy; a missing payload keeps the present home screen data.
    fetchHomeDataSuccess(state, { payload }: PayloadAction<OpaqueRecord | undefined>) {
      if (payload) state.homeData = { ...payload };
    },
    // Replaces, not merges: a name in the old details is gone if the new ones lack it.
    clientGetBusinessDetailSuccess(state, { payload }: PayloadAction<Business>) {
      state.business[payload.id] = payload;
    },

    updateRecentSearchList(state, { payload }: PayloadAction<string[] | undefined>) {
      if (payload) state.recentSearchList = payload.slice(0, MOST_RECENT_SEARCHES);
    },
    // An empty term is ignored, and a repeated one moves to the front without a duplicate. From a,
    // b, c, d, e, adding `c` gives c, a, b, d, e, and adding `f` gives f, a, b, c, d.
    addRecentSearch(state, { payload: term }: PayloadAction<string>) {
      if (!term) return;
      const others = state.recentSearchList.filter((listed) => listed !== term);
      state.recentSearchList = [term, ...others].slice(0, MOST_RECENT_SEARCHES);
    },
    removeRecentSearch(state, { payload: term }: PayloadAction<string>) {
      if (term) state.recentSearchList = state.recentSearchList.filter((listed) => listed !== term);
    },

    // A first page without bookings empties the list, so bookings from an earlier load don't
    // linger.
    fetchClientBookingSuccess(state, { payload }: PayloadAction<{ response?: BookingPage; isFirst?: boolean }>) {
      state.clientBookings = putPage(state.clientBookings, payload.response?.bookings, payload.isFirst);
    },
    // The cancelled booking replaces the stored one and moves to the front: 1, 2 becomes 2, 1.
    clientCancelBookingSuccess(state, { payload }: PayloadAction<Booking>) {
      state.clientBookings = moveFirst(state.clientBookings, payload);
    },
    // Only `can_review` changes, and the booking keeps its position. Without a booking id the list
    // stays as it is.
    clientReviewSuccess(state, { payload }: PayloadAction<{ booking?: Id }>) {
      state.clientBookings = patchEntry(state.clientBookings, payload.booking, { can_review: false });
    },

    clientFetchQueueListSuccess(state, { payload }: PayloadAction<{ response?: QueueEntry[] }>) {
      state.queues = payload.response ?? [];
    },
    // Ticket id and business id must both match, since the same ticket id may occur at two
    // businesses. The state is destructured, so the draft array itself has to be changed;
    // assigning a new array would have no effect.
    clientAddOrUpdateQueue({ queues }, { payload: { response } }: PayloadAction<{ response: QueueEntry }>) {
      const index = queues.findIndex(
        ({ id, business }) => sameId(id, response.id) && sameId(business?.id ?? "", response.business?.id ?? ""),
      );
      // An index equal to the length appends. With one entry and no match, the new one is written
      // at index 1.
      queues[index < 0 ? queues.length : index] = { ...response };
    },
    /** The remaining entry contains the state of the queue without the customer. */
    clientRemoveQueue({ queues }, { payload: { response } }: PayloadAction<{ response: QueueEntry }>) {
      // Goes by the ticket id alone, as the answer need not contain the business; that is taken
      // from the stored entry below.
      const index = queues.findIndex(({ id }) => sameId(id, response.id));
      if (index < 0) return;
      // Dropping the id, place and other ticket fields is what marks the customer as no longer
      // queued.
      queues[index] = { business: queues[index]?.business, waiting_queue_data: response.waiting_queue_data };
    },

    // Merges by business. Entries lacking an id or a theme are skipped, so they don't erase a
    // theme stored earlier.
    updateCustomThemes(state, { payload }: PayloadAction<{ businessId?: string; customTheme?: BusinessTheme }[]>) {
      for (const { businessId, customTheme } of payload) {
        if (businessId && customTheme) state.customThemes[businessId] = customTheme;
      }
    },
    updateFranchiseFollowing(state, { payload }: PayloadAction<OpaqueRecord[] | undefined>) {
      if (payload) state.franchiseFollowing = payload;
    },
    // An empty id doesn't clear the selection; within this slice that happens through the reset on
    // login or logout.
    updateFranchiseSelected(state, { payload }: PayloadAction<string | undefined>) {
      if (payload) state.franchiseIdSelected = payload;
    },

    fetchBusinessVoteList(state, { payload }: PayloadAction<BusinessVote[] | undefined>) {
      state.businessVoteList = payload ?? [];
    },
    // Marks the first vote that lists the chosen business. Without an id, or if no vote contains
    // it, nothing changes.
    updateBusinessVote(state, { payload: { businessId } }: PayloadAction<{ businessId?: string }>) {
      const vote = businessId && state.businessVoteList.find(({ business }) => findById(business, businessId));
      if (vote) Object.assign(vote, { voted_business_id: businessId, can_vote: false, is_voted: true });
    },

    updateWalletVoucherList(
      state,
      { payload }: PayloadAction<{ walletVoucherList?: Voucher[]; isOverriding?: boolean }>,
    ) {
      const vouchers = payload.walletVoucherList ?? [];
      // Adds one by one at the front, so new vouchers end up in reverse order, while known ones
      // keep their place: a, v, b added to a list with `v` gives b, a, v.
      state.walletVoucherList = payload.isOverriding ? vouchers : vouchers.reduce(upsertFirst, state.walletVoucherList);
    },
  },
  // Returns the initial object in place of the draft, which drops all data of the previous user at
  // once. It doesn't trigger the watchers below, so it writes nothing to the stored searches.
  extraReducers: (builder) => builder.addMatcher(isAnyOf(LOGOUT, loginSuccess), () => initialClientState),
  selectors: {
    selectClientBusiness: (state, businessId: string | undefined) => state.business[businessId ?? ""],
    selectRecentSearchList: (state) => state.recentSearchList,
  },
}).injectInto(unfailingSlices);

export const {
  toggleHomeLoading,
  fetchHomeProductSuggestionsSuccess,
  clientGetBusinessDetailSuccess,
  toggleFavoriteProductSuccess,
  syncFavorite,
  fetchClientBookingSuccess,
  clientCancelBookingSuccess,
  updateSavedVoucherList,
  clientReviewSuccess,
  syncBusinessFavorite,
  updateCustomThemes,
} = clientSlice.actions;
/**
 * These take the root state and look under `client`, the reducer path, not under the slice's name.
 */
export const { selectClientBusiness, selectRecentSearchList } = clientSlice.selectors;

const { updateRecentSearchList, addRecentSearch, removeRecentSearch } = clientSlice.actions;

/**
 * Reads the state, not the payload, because the reducer has by then removed duplicates and cut the
 * list to five. An empty payload changed nothing, so nothing is written.
 */
function storeRecentSearches(payload: unknown): void {
  if (payload) setRecentlyResearch(readState(selectRecentSearchList));
}

// Each action that alters the list needs its own watcher; a new one without it would change the
// state but not the storage.
watchAction(updateRecentSearchList, storeRecentSearches);
watchAction(addRecentSearch, storeRecentSearches);
watchAction(removeRecentSearch, storeRecentSearches);

/** Stores the colours of the business's brand, if any, for `useBusinessTheme`. */
export function applyBusinessTheme(business: Business | null | undefined): void {
  // A missing business, brand or theme ends in undefined, and then nothing is dispatched.
  const customTheme = business?.franchise_brand_setting?.theme_data;
  if (customTheme) appStore.dispatch(updateCustomThemes([{ businessId: business.id, customTheme }]));
}
