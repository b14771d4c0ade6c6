/*
 * Sends each request action through the app's store to a simulated service and checks what was
 * sent, what the caller gets back and what the state holds afterwards. The table `EXCHANGES`
 * describes one successful exchange per action, and later tests reuse its paths and payloads.
 * Those tests cover refusals, repeated presses, lost answers and picture uploads. `client.steer`
 * prepares the service's answers, so it has to be called before the action is run.
 */
import { mina } from "@local/service/sample/samplePeople";
import { setUpClientSession } from "@tests/support/clientSession";
import { withIds } from "@tests/support/reducerCases";
import { beforeEach, describe, expect, test, vi } from "vitest";
import * as clientRequests from "@/business/client/clientRequests";
import { clientSlice, toggleHomeLoading } from "@/business/client/clientSlice";
import * as productRequests from "@/business/client/productRequests";
import * as reviewRequests from "@/business/client/reviewRequests";
import * as ownerRequests from "@/business/owner/ownerRequests";
import { ownerSlice } from "@/business/owner/ownerSlice";
import * as walletRequests from "@/business/wallet/walletRequests";
import { appStore, readState } from "@/foundation/state/appStore";
import { getLocalStorageItem } from "@/foundation/storage/entries";
import { StorageKey } from "@/foundation/storage/StorageKey";
import { createPickedFile } from "@/media";
import { LOGOUT } from "@/services/session/actions";

/**
 * Merged only for the names: each export is the type of an action, and `RequestName` is the union
 * of them.
 */
const requests = { ...clientRequests, ...productRequests, ...reviewRequests, ...ownerRequests, ...walletRequests };
type RequestName = keyof typeof requests;

const client = setUpClientSession();

// Signs in and logs out before anything is stored, so that neither step can touch the values the
// tests start from.
beforeEach(async () => {
  await client.signIn(mina.id);
  appStore.dispatch(LOGOUT());
  // Starts as true, so that an expected false proves that the request itself ended the loading.
  appStore.dispatch(toggleHomeLoading(true));
  // The review "r" is the one that the update and the deletion of a review act on.
  appStore.dispatch(ownerSlice.actions.fetchAdminRatedList({ page: 1, reviews: withIds("r") }));
  // The booking "k" is the one that a cancellation or a new review changes in the state.
  appStore.dispatch(clientSlice.actions.fetchClientBookingSuccess({ response: { bookings: withIds("k") } }));
});

/** Dispatches an action by its type, which is also its name. */
const run = (type: RequestName, payload: object, callbacks?: object) =>
  new Promise((onSuccess, onFailure) => {
    // The callbacks settle the promise: `onSuccess` resolves it with the answer and `onFailure`
    // rejects it. `callbacks` is spread last, so a test that passes its own `onSuccess` replaces
    // the resolving one, and its promise stays pending after a success.
    appStore.dispatch({ type, payload: { ...payload, callback: { onSuccess, onFailure, ...callbacks } } });
  });

/**
 * The bodies of the requests to this path, in the order of `client.steer.requests`. An empty array
 * means that nothing was sent there.
 */
const sentTo = (path: string) => client.steer.requests(path).map(({ body }) => body);

/**
 * One successful request: what the caller passes, what reaches the service, what it answers and
 * what the state then contains.
 */
interface Exchange {
  payload: object;
  path: string;
  /** The expected request body; by default the payload's `request`, or else the payload. */
  body?: object;
  /**
   * Without this key, the service answers with a placeholder object. An explicit `undefined`
   * stands for an answer without content.
   */
  answer?: unknown;
  /** A part of the expected state. */
  state?: object;
}

const business = (path: string) => `/business/v1/${path}`;
/**
 * For actions that pass their request on as it is; the values only have to arrive unchanged.
 */
const anyRequest = { request: { keyword: "tea", page_number: 2 } };
const place = { latitude: 37.5, longitude: 127 };
/**
 * The mark `is_favorite` is what brings the id "p" into `favoriteProductIdList`.
 */
const liked = [{ id: "p", is_favorite: true }];
const theme = { color: { primary: "#112233" } };
/**
 * One answer that feeds several parts of the state: its currency goes to the wallet, its theme to
 * `customThemes`, and being followed puts it into `favouriteBusinessList`.
 */
const shop = { id: "b", currency: "VND", is_following: true, franchise_brand_setting: { theme_data: theme } };
/**
 * The fields of a booking that the service gets. The exchange adds `draft` to the payload to show
 * that other fields are left out.
 */
const booking = { product_id: "p", number_of_adults: 2, number_of_child: 0, note: null, reward_ids: ["w"] };

/**
 * The type demands an entry for each request, so a new one does not compile without its exchange.
 * An entry has a `body` where the action changes what it was given. For example, " Fine " is sent
 * as "Fine", and page 3 becomes `page_number` 3 with a `page_count` of 20. The update of a review
 * sends empty `images` although its request has one, because only `imagesSelected` counts as
 * chosen.
 */
const EXCHANGES: Record<RequestName, Exchange> = {
  CLIENT_DETAIL_BUSINESS: {
    payload: { business_id: "b" },
    path: business("client/profile/detail"),
    body: { business_id: "b", return_all: true },
    answer: shop,
    state: {
      client: { business: { b: shop }, favouriteBusinessList: [shop], customThemes: { b: theme } },
      wallet: { currency: { b: "VND" } },
    },
  },
  announcementClientDetail: { payload: anyRequest, path: business("client/announcement/detail") },
  fetchPaymentMethodList: { payload: { order_id: "o" }, path: business("client/payment/method/list"), answer: [1] },
  FETCH_CLIENT_BOOKING_LIST: {
    payload: { request: { page_number: 1 } },
    path: "/order/v1/booking/list",
    answer: { bookings: withIds("l") },
    state: { client: { clientBookings: withIds("l") } },
  },
  CLIENT_FETCH_BOOKING_DETAIL: { payload: { booking_id: "k" }, path: business("client/booking/detail") },
  CLIENT_CREATE_BOOKING: {
    payload: { ...booking, draft: true },
    path: business("client/booking/create"),
    body: booking,
  },
  CLIENT_BOOKING_CANCEL: {
    payload: { request: { booking_id: "k", cancel_reason: "Rain", cancel_reason_type: "other" } },
    path: business("client/booking/cancel"),
    answer: { id: "k", status: "canceled" },
    state: { client: { clientBookings: [{ id: "k", status: "canceled" }] } },
  },
  CLIENT_FETCH_VOUCHERS: {
    payload: anyRequest,
    path: business("client/voucher/list"),
    answer: { vouchers: [{ id: "v", is_saved: true }], nearby_vouchers: [{ id: "n", is_saved: true }] },
    state: { client: { savedVoucherIdList: ["n", "v"] } },
  },
  CLIENT_GET_VOUCHER_BY_CODE: {
    payload: { code: "TEA", product_id: "p", business_id: "b" },
    path: business("client/voucher/get-by-code"),
    body: { code: "TEA", product_id: "p" },
  },
  CLIENT_FETCH_VOUCHER_DETAIL: {
    payload: { voucherId: "v" },
    path: business("client/voucher/detail"),
    body: { voucher_id: "v" },
  },
  ClientFetchListVoucherOrder: { payload: anyRequest, path: business("client/voucher/order-voucher-list") },
  CLIENT_FETCH_STAMP_LIST: {
    payload: { page_number: 1, page_count: 5, business_id: "b", booking_id: "k", order_id: "o", order_data: [] },
    path: business("client/exchangeable-rewards"),
  },

  FetchHomeProductList: {
    payload: { request: { page_number: 1 } },
    path: business("client/product/home-list"),
    answer: { products: liked },
    state: { client: { suggestionProducts: liked, favoriteProductIdList: ["p"], isLoading: false } },
  },
  CLIENT_GET_PRODUCT_LIST: { payload: anyRequest, path: business("client/product/list") },
  CLIENT_PRODUCT_DETAIL: {
    payload: { productId: "q", ...place },
    path: business("client/product/detail"),
    body: { product_id: "q", view_source: "customer", ...place },
    answer: { product: { id: "q", is_favorite: true }, related_products: liked },
    state: { client: { favoriteProductIdList: ["p", "q"] } },
  },
  CLIENT_PRODUCT_BOOKING_DETAIL: {
    payload: { productId: "p", order_id: "o", ...place },
    path: business("client/product/booking-product"),
    body: { product_id: "p", order_id: "o", ...place },
  },
  CLIENT_PRODUCT_VIEWED: {
    payload: { productId: "p" },
    path: business("client/product/view"),
    body: { product_id: "p" },
    answer: undefined,
  },
  FETCH_PRODUCTS_BY_VOUCHER_ID: {
    payload: { voucher_id: "v", page_number: 1, ...place },
    path: business("client/product/voucher-product-list"),
    body: { voucher_id: "v", page_number: 1, only_include_allow_booking: true, ...place },
    answer: { products: liked },
    state: { client: { favoriteProductIdList: ["p"] } },
  },
  CLIENT_PRODUCT_FAVORITE: {
    payload: { product: { id: "p" } },
    path: "/profile/v1/favorite/product/favorite",
    body: { product_id: "p" },
    state: { client: { favoriteProductIdList: ["p"] } },
  },
  CLIENT_PRODUCT_UNFAVORITE: {
    payload: { product: { id: "p" } },
    path: "/profile/v1/favorite/product/unfavorite",
    body: { product_id: "p" },
    state: { client: { favoriteProductIdList: [] } },
  },

  CLIENT_BOOK_NOTE_RATE_YET: {
    payload: { page: 3 },
    path: business("client/review/not-rated-list"),
    body: { page_number: 3, page_count: 20 },
  },
  CLIENT_BOOK_RATED_LIST: {
    payload: { page: 3 },
    path: business("client/review/list"),
    body: { page_number: 3, page_count: 20 },
  },
  CLIENT_FETCH_BUSINESS_RATE_LIST: { payload: anyRequest, path: business("client/review/business-review-list") },
  CLIENT_FETCH_PRODUCT_RATE_LIST: { payload: anyRequest, path: business("client/review/product-review-list") },
  CLIENT_CREATE_BOOK_RATE_COMMENT: {
    payload: { request: { message: " Fine ", note: null, imagesSelected: [], menu_review: {}, business_review: {} } },
    path: business("client/review/create"),
    body: { message: "Fine", note: null },
    answer: { booking: "k" },
    state: { client: { clientBookings: [{ id: "k", can_review: false }] } },
  },
  CLIENT_UPDATE_BOOK_RATE_COMMENT: {
    payload: { request: { message: "Good ", images: [{ id: "i", url: "i.png" }] } },
    path: business("client/review/update"),
    body: { message: "Good", images: [] },
    answer: { booking: "k", review_id: "r", message: "Good" },
    state: {
      client: { clientBookings: [{ id: "k", can_review: false }] },
      business: { adminRatedList: [{ id: "r", message: "Good" }] },
    },
  },
  CLIENT_DELETE_BOOK_RATE_COMMENT: {
    payload: { review_id: "r" },
    path: business("client/review/delete"),
    answer: undefined,
    state: { business: { adminRatedList: [] } },
  },

  FETCH_PRODUCT_ID: {
    payload: { request: { event_id: "e", page_number: 1, view_source: "customer" } },
    path: business("owner/product/event-product-ids"),
    body: { event_id: "e", page_number: 1, page_count: 20 },
  },
  FETCH_PRODUCT_SELECTOR_DETAIL: {
    payload: { request: { event_id: "e", page_count: 0, view_source: "customer" } },
    path: business("client/product/event-product-list"),
  },
  FetchBusinessCategories: {
    payload: {},
    path: business("client/business-areas"),
    answer: [{ type: "004" }],
    state: { business: { businessCategories: [{ type: "004" }] } },
  },
  fetchBusinessProfileHomeList: {
    payload: anyRequest,
    path: business("client/profile/home-list"),
    answer: { businesses: [shop] },
    state: { client: { favouriteBusinessList: [shop], isLoading: false } },
  },
  businessCancelBill: { payload: anyRequest, path: business("bill/refund") },
  businessRecallCancelBill: { payload: { bill_id: "l" }, path: business("bill/cancel-refund") },
  announcementCustomerList: { payload: anyRequest, path: business("owner/customer/list") },
  CreateAnnouncement: {
    payload: { request: { title: "Open" } },
    path: business("owner/announcement/create"),
    body: { title: "Open", images: [] },
  },

  businessWalletDetail: {
    payload: { request: { business_id: "b" } },
    path: "/wallet/v1/wallet/detail",
    answer: { point: 0 },
    state: { wallet: { walletPoint: { b: 0 } } },
  },
  businessWalletTopUpPoints: { payload: anyRequest, path: "/wallet/v1/wallet/business-deposit" },
  businessWalletTransactionList: { payload: anyRequest, path: "/wallet/v1/history/list" },
  businessWalletPaymentMethods: { payload: anyRequest, path: "/wallet/v1/payment/methods", body: {} },
};

test.each(Object.keys(EXCHANGES) as RequestName[])("%s", async (name) => {
  // The placeholder comes before the spread, so an entry with `answer: undefined` overrides it. An
  // entry without `state` gets an empty object, which matches any state.
  const { payload, path, body, answer, state = {} } = { answer: { any: "answer" }, ...EXCHANGES[name] };
  const onStart = vi.fn();
  client.steer.answer(path, answer);

  expect(await run(name, payload, { onStart })).toEqual(answer);
  // Comparing the whole array also proves that exactly one request was sent. Without a `body`, the
  // payload's `request` is expected, and without that the payload itself.
  expect(sentTo(path)).toEqual([body ?? Reflect.get(payload, "request") ?? payload]);
  // Objects may have more fields than expected, but arrays must have the same length. An expected
  // empty list therefore proves that the entry is gone.
  expect(appStore.getState()).toMatchObject(state);
  // The two requests for the products of an event do not report their start; the others do so
  // once.
  expect(onStart).toHaveBeenCalledTimes(
    name === "FETCH_PRODUCT_ID" || name === "FETCH_PRODUCT_SELECTOR_DETAIL" ? 0 : 1,
  );
});

// The two home lists end the loading even when they fail. The other two never touch it, so it
// keeps the true from `beforeEach`.
test.each([
  ["FetchHomeProductList", false],
  ["fetchBusinessProfileHomeList", false],
  ["CLIENT_PRODUCT_FAVORITE", true],
  ["CLIENT_DELETE_BOOK_RATE_COMMENT", true],
] as const)("a refused %s tells its caller, and changes nothing but the home's loading", async (name, isLoading) => {
  const { path, payload } = EXCHANGES[name];
  // Taken before the request runs, so it holds the former state with only `isLoading` set to the
  // expected value.
  const expected = { ...appStore.getState(), client: { ...readState(clientSlice.selectSlice), isLoading } };
  client.steer.fail(path, { code: 400, message: "Not now." });
  await expect(run(name, payload)).rejects.toThrow("Not now.");
  // Compares the whole state, so a change left behind in any slice makes this fail.
  expect(appStore.getState()).toEqual(expected);
});

// These actions create something, so sending one twice could create it twice.
describe.each([
  "CLIENT_CREATE_BOOKING",
  "CLIENT_CREATE_BOOK_RATE_COMMENT",
  "CreateAnnouncement",
  "businessWalletTopUpPoints",
] as const)("%s", (name) => {
  const { path, payload } = EXCHANGES[name];

  test("makes one entry of two presses before the answer, and a new one after it", async () => {
    // The answers are handed out in this order, so the id shows which request a press belongs to.
    client.steer.answer(path, { id: "first" });
    client.steer.answer(path, { id: "second" });
    // Both presses are dispatched before either is awaited, so the second comes while the first
    // has no answer yet.
    const presses = await Promise.all([run(name, payload), run(name, payload)]);
    // Both get the first answer, because the second press joins the open request and sends none of
    // its own.
    expect(presses).toEqual([{ id: "first" }, { id: "first" }]);
    expect(await run(name, payload)).toEqual({ id: "second" });
    // Three presses make two requests: one shared by the first two, and one for the third.
    expect(sentTo(path)).toHaveLength(2);
  });

  test("says after a lost answer that the first may have arrived, and leaves the next press to the user", async () => {
    // The request gets no answer, so the app cannot know whether the service has handled it.
    client.steer.drop(path);
    client.steer.answer(path, { id: "second" });
    // A silent repeat would have received the second answer and succeeded, so the rejection shows
    // that there is none.
    await expect(run(name, payload)).rejects.toThrow("may have arrived already");
    // The failed request is not kept either: this press sends a new one and gets its answer.
    expect(await run(name, payload)).toEqual({ id: "second" });
  });
});

test("whoever deletes a review still finds it in the callback", async () => {
  client.steer.answer("client/review/delete", true);
  const seen: unknown[] = [];
  // Reads the list at the moment of the call, not after the request has finished.
  const onSuccess = () => seen.push(readState(ownerSlice.selectSlice).adminRatedList);
  // This `onSuccess` replaces the one that resolves the promise of `run`, so awaiting it would
  // never end. The test polls `seen` instead.
  void run("CLIENT_DELETE_BOOK_RATE_COMMENT", { review_id: "r" }, { onSuccess });
  // The review is still listed here, so it has to be removed from the state after the callback and
  // not before.
  await expect.poll(() => seen).toEqual([withIds("r")]);
});

test("a voucher's code is looked up at the business when no product is named", async () => {
  client.steer.answer("client/voucher/get-by-code", { id: "v" });
  await run("CLIENT_GET_VOUCHER_BY_CODE", { code: "TEA", business_id: "b" });
  // In `EXCHANGES`, the same action names a product and sends no `business_id`; here the business
  // takes the product's place.
  expect(sentTo("client/voucher/get-by-code")).toEqual([{ code: "TEA", business_id: "b" }]);
});

test("the time of the last fetch of the areas is stored", async () => {
  client.steer.answer("client/business-areas", []);
  await run("FetchBusinessCategories", {});
  // Matches a text that begins with a year of four digits and ends in "Z", as an ISO date in UTC
  // does.
  expect(getLocalStorageItem(StorageKey.KEMA_NEED_FETCH_BUSINESS_CATEGORIES)).toMatch(/^\d{4}-.*Z$/);
});

describe("pictures", () => {
  // Already has a `url`, like a picture the service knows, and is expected in the request
  // unchanged.
  const kept = { id: "kept", url: "kept.png" };
  const pick = () => createPickedFile(new File(["bytes"], "new.png"));

  test("of a new review go up first", async () => {
    client.steer.answer("client/review/create", {});
    await run("CLIENT_CREATE_BOOK_RATE_COMMENT", { request: { imagesSelected: [pick()] } });
    expect(client.steer.uploads()).toHaveLength(1);
    // The body holds the uploaded pictures in place of the picked files. Unlike the two actions
    // below, a new review gets no `avatar`.
    expect(sentTo("client/review/create")).toEqual([{ images: client.steer.uploads() }]);
  });

  // The new picture stands before the kept one, so a version that appends uploads at the end would
  // fail. The update takes its pictures from `imagesSelected`, the announcement from `images`.
  test.each([
    ["CLIENT_UPDATE_BOOK_RATE_COMMENT", { images: [kept], imagesSelected: [pick(), kept] }],
    ["CreateAnnouncement", { images: [pick(), kept] }],
  ] as const)("of %s keep their order, in a copy of the request", async (name, request) => {
    client.steer.answer(EXCHANGES[name].path, {});
    // Writing to a frozen object throws in a module, so the action can only succeed by working on
    // a copy.
    await run(name, { request: Object.freeze(request) });
    const [uploaded] = client.steer.uploads();
    // The avatar is the `url` of the first picture, here the uploaded one.
    expect(sentTo(EXCHANGES[name].path)).toEqual([{ images: [uploaded, kept], avatar: uploaded?.url }]);
  });

  test.each(["CLIENT_CREATE_BOOK_RATE_COMMENT", "CLIENT_UPDATE_BOOK_RATE_COMMENT"] as const)(
    "that all fail to go up stop %s",
    async (name) => {
      client.steer.drop("upload");
      // The kept picture in `images` does not rescue the request, because only the chosen ones
      // count, and the single one fails.
      await expect(run(name, { request: { images: [kept], imagesSelected: [pick()] } })).rejects.toThrow();
      // The failure comes before the request itself, so the service never sees a review without
      // its pictures.
      expect(sentTo(EXCHANGES[name].path)).toEqual([]);
    },
  );
});
