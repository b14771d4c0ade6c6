/*
 * Maps each kind of empty view to the picture and the texts that stand in for its content. The
 * table holds no wording itself: titles and descriptions are translation keys, and the picture is
 * the name of a motif, so an entry still has to be translated and drawn by its reader. All three
 * parts are optional, so a reader has to cope with a missing title as well as a missing
 * description. `EmptyType` is imported as a value because its members are the computed keys of the
 * table.
 */
import type { TextKey } from "@/locales/translator";
import { EmptyType } from "./EmptyType";
import type { MotifName } from "./Motif";

interface EmptyKind {
  /** Without one, the general picture. */
  motif?: MotifName;
  /**
   * Missing for kinds such as `DEFAULT` and `GOODS_MALL_BANNER`, which have a description alone,
   * and for `NOT_PERMISSION`, which has neither text.
   */
  title?: TextKey;
  /**
   * Missing for `REVIEW`, `REVIEW_BUSINESS` and `SEARCH_RESULT`, which have only a title beside
   * their motif. Several kinds share `title_app_empty` here, so a change to that translation shows
   * in all of them.
   */
  description?: TextKey;
}

/**
 * The `Record` type demands an entry for every member of `EmptyType`, so a new member fails the
 * type check until it gets one here. The text keys are written out because the member's name does
 * not yield them: `FLOWING` uses keys with "following", and some descriptions end in
 * `_description`, others in `_des`.
 */
export const emptyKinds: Record<EmptyType, EmptyKind> = {
  [EmptyType.DEFAULT]: { description: "title_app_empty" },
  [EmptyType.PRODUCT_MANAGER]: {
    motif: "parcel",
    title: "title_empty_screen_product_manager",
    description: "title_empty_screen_product_manager_description",
  },
  [EmptyType.LOYAL_CUSTOMERS]: {
    motif: "regulars",
    title: "title_empty_screen_loyal_customers",
    description: "title_empty_screen_loyal_customers_description",
  },
  [EmptyType.VOUCHER]: {
    motif: "ticket",
    title: "title_empty_screen_voucher",
    description: "title_empty_screen_voucher_description",
  },
  [EmptyType.BOOKING_HISTORY]: {
    motif: "history",
    title: "title_empty_screen_booking_history",
    description: "title_empty_screen_booking_history_description",
  },
  [EmptyType.MY_BOOKING]: {
    motif: "booking",
    title: "title_empty_screen_my_booking",
    description: "title_empty_screen_my_booking_description",
  },
  [EmptyType.FLOWING]: {
    motif: "following",
    title: "title_empty_screen_following",
    description: "title_empty_screen_following_description",
  },
  [EmptyType.FAVOURITE]: {
    motif: "heart",
    title: "title_empty_screen_favourite",
    description: "title_empty_screen_favourite_description",
  },
  [EmptyType.REVIEW]: { motif: "star", title: "title_empty_screen_review" },
  [EmptyType.EVENT]: {
    motif: "gift",
    title: "title_empty_screen_event",
    description: "title_empty_screen_event_description",
  },
  [EmptyType.REVIEW_BUSINESS]: { motif: "opinion", title: "title_empty_screen_review_business" },
  [EmptyType.SEARCH_RESULT]: { motif: "results", title: "title_empty_screen_search_result" },
  [EmptyType.MENU_GROUP_CREATE]: { motif: "menu", description: "title_app_empty" },
  [EmptyType.NOT_PERMISSION]: { motif: "lock" },
  [EmptyType.FRANCHISE_POST]: {
    motif: "post",
    title: "title_empty_screen_franchise_post",
    description: "title_empty_screen_franchise_post_description",
  },
  [EmptyType.BUSINESS]: {
    motif: "shop",
    title: "title_empty_screen_business",
    description: "title_empty_screen_business_des",
  },
  [EmptyType.ZENTU_POS]: { motif: "till", description: "title_app_empty" },
  [EmptyType.FRANCHISE_NATION_WIDE]: {
    motif: "map",
    title: "title_empty_screen_nationwide",
    description: "title_empty_screen_nationwide_des",
  },
  [EmptyType.FRANCHISE_HOT_PLACE]: {
    motif: "place",
    title: "title_empty_screen_franchise_hot_place",
    description: "title_empty_screen_franchise_hot_place_des",
  },
  [EmptyType.GOODS_MALL_BANNER]: { description: "title_empty_screen_goods_mall_description" },
  [EmptyType.NOT_BUSINESS_VOTE]: {
    motif: "shop",
    title: "title_empty_screen_business_vote",
    description: "title_empty_screen_business_vote_des",
  },
  [EmptyType.POINT_MALL_BANNER]: {
    motif: "bag",
    title: "title_empty_screen_point_mall",
    description: "title_empty_screen_point_mall_des",
  },
  [EmptyType.FOLDER]: {
    motif: "folder",
    title: "title_empty_screen_folder",
    description: "title_empty_screen_folder_des",
  },
  [EmptyType.FOLDER_MYSELF]: {
    motif: "memo",
    title: "title_empty_screen_folder_myself",
    description: "title_empty_screen_folder_myself_des",
  },
  [EmptyType.CAGENDAR]: { motif: "planner", title: "msg_app_feature_developing", description: "title_app_empty" },
  [EmptyType.IMAGES]: { motif: "pictures", title: "title_empty_screen_image", description: "title_app_empty" },
  [EmptyType.SEARCH]: { motif: "search", title: "title_empty_screen_search", description: "title_app_empty" },
};
