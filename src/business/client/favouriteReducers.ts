/** The businesses and products that the customer follows, likes or has saved, and suggested products. */
import type { PayloadAction } from "@reduxjs/toolkit";
import {
  includesId,
  moveFirst,
  putPage,
  removeEntry,
  removeWhere,
  sameId,
  withoutRepeats,
} from "@/business/lists/recordLists";
import type { Business } from "@/business/vocabulary/businesses";
import type { Product } from "@/business/vocabulary/products";
import type { Voucher } from "@/business/vocabulary/vouchers";
import type { ClientBusinessState as State } from "./ClientBusinessState";

const idOf = ({ id }: { id: string }) => id;

/**
 * Removes the ids of entries whose flag is false, and adds those whose flag is true. Entries without it are ignored.
 */
function mergeIds<Entry extends { id: string }>(ids: string[], entries: Entry[] | undefined, flag: keyof Entry) {
  // Returns the same array, so a missing or empty payload causes no change in the state.
  if (!entries?.length) return ids;
  // Strict comparison, so an undefined flag belongs to neither group.
  const flagged = (value: boolean) => entries.filter((entry) => entry[flag] === value).map(idOf);
  const leaving = flagged(false);
  // Removal comes before addition, so true wins if an id has both flags. From p and q, with `r`
  // flagged true and false and `p` false, the result is q, r.
  return withoutRepeats([...ids.filter((id) => !includesId(leaving, id)), ...flagged(true)], (id) => id);
}

/** Adds only businesses that are not in the list yet. */
function mergeFavouriteBusinesses(state: State, businesses: Business[] | undefined): void {
  const stored = state.favouriteBusinessList;
  // First decides which ids stay or join; the businesses themselves are gathered afterwards.
  const ids = mergeIds(stored.map(idOf), businesses, "is_following");
  // Stored entries come first, and of two with the same id the first survives. A newer copy
  // therefore doesn't replace the stored one, nor change its position.
  const candidates = [...stored, ...(businesses ?? []).filter(({ is_following }) => is_following)];
  // The filter by ids is what removes businesses flagged as no longer followed, since they are
  // still among the candidates as stored entries.
  state.favouriteBusinessList = withoutRepeats(candidates, idOf).filter(({ id }) => includesId(ids, id));
}

/** The customer follows the business from now on, or no longer. This changes its details, if they are stored. */
function countFollower(state: State, businessId: string | undefined, isFollowing: boolean): void {
  const details = state.business[businessId ?? ""];
  if (!details) return;
  details.is_following = isFollowing;
  // A missing count is taken as 0, and the result can't fall below 0: following from 3 gives 4,
  // unfollowing from 0 stays 0.
  details.number_of_follow = Math.max((details.number_of_follow ?? 0) + (isFollowing ? 1 : -1), 0);
}

/** Adds a page of products. Products from earlier pages keep their position. */
const productPages =
  (field: "suggestionProducts" | "favoriteProductList") =>
  (state: State, { payload }: PayloadAction<{ page?: number; products?: Product[] }>) => {
    // Page 1 starts the list anew. Otherwise the page is appended first and repeats are dropped
    // after that: p, q plus a page with p, r gives p, q, r, with the old `p`.
    state[field] = withoutRepeats(putPage(state[field], payload.products, payload.page === 1), idOf);
  };

/**
 * Spread into the reducers of `clientSlice`. They change the state in place, which is allowed
 * there because Redux Toolkit passes an Immer draft.
 */
export const favouriteReducers = {
  fetchHomeProductSuggestionsSuccess: productPages("suggestionProducts"),
  fetchFavouriteProductsSuccess: productPages("favoriteProductList"),

  favoriteBusinessSuccess(state: State, { payload: { business } }: PayloadAction<{ business?: Business }>) {
    if (!business) return;
    // Counts on a copy, as the payload must not be changed. This count starts from the payload,
    // while `countFollower` works on the stored details, so the two can differ.
    const followed = { ...business, number_of_follow: (business.number_of_follow ?? 0) + 1 };
    state.favouriteBusinessList = moveFirst(state.favouriteBusinessList, followed);
    countFollower(state, business.id, true);
  },
  unFavoriteBusinessSuccess(state: State, { payload }: PayloadAction<{ business?: Business }>) {
    state.favouriteBusinessList = removeEntry(state.favouriteBusinessList, payload.business?.id);
    // Runs even if the business wasn't in the favourites, because its details may still be stored.
    countFollower(state, payload.business?.id, false);
  },
  syncBusinessFavorite(state: State, { payload }: PayloadAction<Business[] | undefined>) {
    mergeFavouriteBusinesses(state, payload);
  },
  fetchListFavouriteBusinessSuccess(
    state: State,
    { payload }: PayloadAction<{ businesses?: Business[]; isClear?: boolean }>,
  ) {
    // The flag is set here because the merge considers only flagged businesses; without it, a page
    // of bare entries would add nothing.
    const followed = payload.businesses?.map((business) => ({ ...business, is_following: true }));
    // Must precede the merge, which otherwise keeps the stored businesses. Clearing without any
    // new businesses leaves an empty list.
    if (payload.isClear) state.favouriteBusinessList = [];
    mergeFavouriteBusinesses(state, followed);
  },

  syncFavorite(state: State, { payload }: PayloadAction<Product[] | undefined>) {
    // Updates the ids alone; products in the loaded list stay until they are toggled or reloaded.
    state.favoriteProductIdList = mergeIds(state.favoriteProductIdList, payload, "is_favorite");
  },
  toggleFavoriteProductSuccess(
    state: State,
    { payload: { isFavorite, product } }: PayloadAction<{ isFavorite: boolean; product: Product }>,
  ) {
    const { favoriteProductIdList: ids, favoriteProductList: products } = state;
    if (isFavorite) {
      // Guards against a repeated id when a product is liked twice. The id is appended, whereas
      // the product itself goes to the front of its list.
      if (!includesId(ids, product.id)) ids.push(product.id);
      state.favoriteProductList = moveFirst(products, product);
    } else {
      // The id and the product are removed together, so neither list keeps showing the product as
      // a favourite.
      state.favoriteProductIdList = removeWhere(ids, (id) => sameId(id, product.id));
      state.favoriteProductList = removeEntry(products, product.id);
    }
  },

  // Vouchers without `is_saved` are ignored, and an undefined list changes nothing, so callers can
  // pass optional parts of an answer directly.
  updateSavedVoucherList(state: State, { payload }: PayloadAction<Voucher[] | undefined>) {
    state.savedVoucherIdList = mergeIds(state.savedVoucherIdList, payload, "is_saved");
  },
};
