/*
 * Checks the customer slice in two ways. A table runs the reducers on small states, with cases
 * made of a state before, a payload and the fields expected to change. The tests after it use the
 * real `appStore` to show that recent searches reach local storage and that login and logout reset
 * the state. Those tests share one store and one storage, so their order matters.
 */
import { testReducers, withIds } from "@tests/support/reducerCases";
import { expect, test } from "vitest";
import { appStore, readState } from "@/foundation/state/appStore";
import { loginSuccess } from "@/foundation/state/authSlice";
import { getLocalStorageItem } from "@/foundation/storage/entries";
import { StorageKey } from "@/foundation/storage/StorageKey";
import { LOGOUT } from "@/services/session/actions";
import { clientSlice, selectRecentSearchList } from "./clientSlice";

/**
 * A followed business with an optional name, which lets a case tell the stored copy from a newer
 * one with the same id.
 */
const followed = (id: string, name?: string) => ({ id, name, is_following: true });
/**
 * State with details of one business, `s`. Used to check that following moves the count from 3 to
 * 4, unfollowing from 4 to 3, and that 0 stays 0.
 */
const shop = (is_following: boolean, number_of_follow: number) => ({
  business: { s: { id: "s", is_following, number_of_follow } },
});
/**
 * A queue entry. `place` merely makes two versions of the same ticket distinguishable, such as 5
 * before and 4 after an update.
 */
const ticket = (id: string, businessId: string, place?: number) => ({ id, business: { id: businessId }, place });
/**
 * Exactly five terms, the most that are kept, so adding a new one must push out the last: adding
 * `f` gives f, a, b, c, d.
 */
const searches = { recentSearchList: ["a", "b", "c", "d", "e"] };
/**
 * Numeric ids here, while the cancel and review cases pass the string "2". They pass only if ids
 * are compared regardless of that difference.
 */
const bookings = { clientBookings: withIds(1, 2) };
/**
 * The ids and the products are in opposite order, which shows that the two lists are kept
 * independently.
 */
const favourites = { favoriteProductIdList: ["p", "q"], favoriteProductList: withIds("q", "p") };
/**
 * Two votes, the second with two businesses. Voting for `c` must change only the second, and an
 * unknown `x` neither.
 */
const votes = { businessVoteList: [{ business: withIds("a") }, { business: withIds("b", "c"), can_vote: true }] };

// Keys are action names, and each case reads before, payload, change. An empty change means that
// the state must stay as it was, as for an undefined payload or an empty search term. Fields not
// named in the change are unaffected: syncing the favourites leaves the product list alone.
// Several cases pin down order and precedence: a stored business keeps its name against a newer
// copy, and for a product flagged both true and false, true wins.
testReducers(clientSlice, {
  toggleHomeLoading: [[{}, true, { isLoading: true }]],
  fetchHomeDataSuccess: [
    [{}, { banner: 1 }, { homeData: { banner: 1 } }],
    [{ homeData: { banner: 1 } }, undefined, {}],
  ],
  clientGetBusinessDetailSuccess: [
    [
      { business: { a: { id: "a" }, b: { id: "b", name: "Old" } } },
      { id: "b" },
      { business: { a: { id: "a" }, b: { id: "b" } } },
    ],
  ],
  fetchHomeProductSuggestionsSuccess: [
    [
      { suggestionProducts: withIds("p", "q") },
      { page: 2, products: [{ id: "p", name: "Again" }, { id: "r" }] },
      { suggestionProducts: withIds("p", "q", "r") },
    ],
    [{ suggestionProducts: withIds("p") }, { page: 1, products: withIds("r") }, { suggestionProducts: withIds("r") }],
  ],
  fetchFavouriteProductsSuccess: [
    [favourites, { page: 2, products: withIds("p", "r") }, { favoriteProductList: withIds("q", "p", "r") }],
  ],

  updateRecentSearchList: [[{}, [..."abcdefg"], searches]],
  addRecentSearch: [
    [searches, "c", { recentSearchList: [..."cabde"] }],
    [searches, "f", { recentSearchList: [..."fabcd"] }],
    [searches, "", {}],
  ],
  removeRecentSearch: [[searches, "b", { recentSearchList: [..."acde"] }]],

  favoriteBusinessSuccess: [
    [
      { favouriteBusinessList: withIds("a") },
      { business: { id: "b" } },
      { favouriteBusinessList: [{ id: "b", number_of_follow: 1 }, { id: "a" }] },
    ],
    [
      shop(false, 3),
      { business: { id: "s" } },
      { ...shop(true, 4), favouriteBusinessList: [{ id: "s", number_of_follow: 1 }] },
    ],
    [{}, {}, {}],
  ],
  unFavoriteBusinessSuccess: [
    [{ favouriteBusinessList: withIds("a", "b") }, { business: { id: "a" } }, { favouriteBusinessList: withIds("b") }],
    [shop(true, 4), { business: { id: "s" } }, shop(false, 3)],
    [shop(true, 0), { business: { id: "s" } }, shop(false, 0)],
  ],
  syncBusinessFavorite: [
    [
      { favouriteBusinessList: [followed("a", "Stored"), followed("b")] },
      [followed("a", "Newer"), { id: "b", is_following: false }, followed("c"), { id: "d" }],
      { favouriteBusinessList: [followed("a", "Stored"), followed("c")] },
    ],
  ],
  fetchListFavouriteBusinessSuccess: [
    [
      { favouriteBusinessList: [followed("a")] },
      { businesses: withIds("b") },
      { favouriteBusinessList: [followed("a"), followed("b")] },
    ],
    [
      { favouriteBusinessList: [followed("a")] },
      { businesses: withIds("b"), isClear: true },
      { favouriteBusinessList: [followed("b")] },
    ],
  ],
  syncFavorite: [
    [
      favourites,
      [{ id: "r", is_favorite: true }, { id: "r", is_favorite: false }, { id: "p", is_favorite: false }, { id: "q" }],
      { favoriteProductIdList: ["q", "r"] },
    ],
  ],
  toggleFavoriteProductSuccess: [
    [favourites, { isFavorite: true, product: { id: "p" } }, { favoriteProductList: withIds("p", "q") }],
    [
      {},
      { isFavorite: true, product: { id: "p" } },
      { favoriteProductIdList: ["p"], favoriteProductList: withIds("p") },
    ],
    [
      favourites,
      { isFavorite: false, product: { id: "p" } },
      { favoriteProductIdList: ["q"], favoriteProductList: withIds("q") },
    ],
  ],
  updateSavedVoucherList: [
    [
      { savedVoucherIdList: ["v"] },
      [
        { id: "v", is_saved: true },
        { id: "w", is_saved: true },
      ],
      { savedVoucherIdList: ["v", "w"] },
    ],
    [{ savedVoucherIdList: ["v"] }, undefined, {}],
  ],

  fetchClientBookingSuccess: [
    [bookings, { response: { bookings: withIds(3) } }, { clientBookings: withIds(1, 2, 3) }],
    [bookings, { response: {}, isFirst: true }, { clientBookings: [] }],
  ],
  clientCancelBookingSuccess: [[bookings, { id: "2" }, { clientBookings: withIds("2", 1) }]],
  clientReviewSuccess: [
    [bookings, { booking: "2" }, { clientBookings: [{ id: 1 }, { id: 2, can_review: false }] }],
    [bookings, {}, {}],
  ],

  clientFetchQueueListSuccess: [
    [{ queues: [ticket("t", "a")] }, { response: [ticket("u", "b")] }, { queues: [ticket("u", "b")] }],
  ],
  clientAddOrUpdateQueue: [
    [{ queues: [ticket("t", "a", 5)] }, { response: ticket("t", "a", 4) }, { queues: [ticket("t", "a", 4)] }],
    [{ queues: [ticket("t", "a")] }, { response: ticket("t", "b") }, { queues: [ticket("t", "a"), ticket("t", "b")] }],
  ],
  clientRemoveQueue: [
    [
      { queues: [ticket("t", "a", 5)] },
      { response: { id: "t", waiting_queue_data: 4 } },
      { queues: [{ business: { id: "a" }, waiting_queue_data: 4 }] },
    ],
    [{ queues: [ticket("t", "a")] }, { response: { id: "u" } }, {}],
  ],

  updateCustomThemes: [
    [
      { customThemes: { a: { color: {} } } },
      [{ businessId: "a" }, { businessId: "b", customTheme: { color: {} } }, { businessId: "", customTheme: {} }],
      { customThemes: { a: { color: {} }, b: { color: {} } } },
    ],
  ],
  updateFranchiseFollowing: [[{ franchiseFollowing: withIds("f") }, [], { franchiseFollowing: [] }]],
  updateFranchiseSelected: [
    [{}, "f", { franchiseIdSelected: "f" }],
    [{ franchiseIdSelected: "f" }, "", {}],
  ],
  fetchBusinessVoteList: [[{}, votes.businessVoteList, votes]],
  updateBusinessVote: [
    [
      votes,
      { businessId: "c" },
      {
        businessVoteList: [
          { business: withIds("a") },
          { business: withIds("b", "c"), voted_business_id: "c", can_vote: false, is_voted: true },
        ],
      },
    ],
    [votes, { businessId: "x" }, {}],
  ],
  updateWalletVoucherList: [
    [
      { walletVoucherList: withIds("v") },
      { walletVoucherList: withIds("a", "v", "b") },
      { walletVoucherList: withIds("b", "a", "v") },
    ],
    [
      { walletVoucherList: withIds("v") },
      { walletVoucherList: withIds("a"), isOverriding: true },
      { walletVoucherList: withIds("a") },
    ],
  ],
});

/**
 * Taken from the slice, because its module doesn't export these three separately.
 */
const { addRecentSearch, removeRecentSearch, updateRecentSearchList } = clientSlice.actions;

// One continuous story: every step builds on the store and storage left by the step before, so the
// expectations can't be reordered.
test("recent searches are stored as they change", () => {
  // Dispatches and then reads the storage at once. This works only if the storing happens before
  // `dispatch` returns.
  const storedAfter = (action: { type: string }) => {
    appStore.dispatch(action);
    return getLocalStorageItem(StorageKey.KEMA_RECENTLY_RESEARCH);
  };
  // Must be first: it shows that an empty term writes nothing, which can be seen only while the
  // storage has no entry yet.
  expect(storedAfter(addRecentSearch(""))).toBeUndefined();
  // Replaces the whole list and makes the first entry in the storage.
  expect(storedAfter(updateRecentSearchList(["tea"]))).toEqual(["tea"]);
  // The new term goes in front, so `rice` precedes `tea` in the storage as well as in the state.
  expect(storedAfter(addRecentSearch("rice"))).toEqual(["rice", "tea"]);
  expect(storedAfter(removeRecentSearch("tea"))).toEqual(["rice"]);
});

// Both actions must empty the customer's data, so that one user's searches don't show up for the
// next. The title takes its text from the action's own type.
test.each([LOGOUT(), loginSuccess({ uid: "u" })])("$type begins afresh", (action) => {
  // Makes sure there is something to lose: without a term in the list the expectation would hold
  // even if the action did nothing. The second case needs it particularly, as the first has just
  // emptied the list.
  appStore.dispatch(addRecentSearch("rice"));
  appStore.dispatch(action);
  // Looks at the state alone; what the storage holds after login or logout isn't tested here.
  expect(readState(selectRecentSearchList)).toEqual([]);
});
