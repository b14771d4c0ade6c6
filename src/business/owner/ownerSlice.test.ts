/*
 * Checks the owner slice's reducers with tables of cases, each made of a state before, a payload
 * and the fields that must differ afterwards. An empty third entry therefore means that nothing
 * may change. The tables are grouped by subject, use reducer names as keys and are handed together
 * to `testReducers`. Small builders make the states, mostly for business "b" beside data that has
 * to stay as it is. The last test works on the real store, because the lookup of area names takes
 * no state as an argument.
 */
import { type ReducerCase, testReducers, withIds } from "@tests/support/reducerCases";
import { expect, test } from "vitest";
import { appStore, readState } from "@/foundation/state/appStore";
import { loginSuccess } from "@/foundation/state/authSlice";
import { setLocalStorageItem } from "@/foundation/storage/entries";
import { StorageKey } from "@/foundation/storage/StorageKey";
import { LOGOUT } from "@/services/session/actions";
import { initialOwnerState, type OwnerBusinessState } from "./OwnerBusinessState";
import { fetchBusinessCategoriesSuccess, getBusinessAreaName, ownerSlice } from "./ownerSlice";

type Cases = ReducerCase<OwnerBusinessState>[];
/**
 * Limits the builders to fields that exist in the state, so a misspelt name does not compile.
 */
type Field = keyof OwnerBusinessState;

// Makes "me" the signed-in user. The member cases depend on it, because a change to one's own role
// is stored elsewhere than a change to a colleague's.
setLocalStorageItem(StorageKey.KEMA_UID, "me");

/** A state with `value` for business "b", and with another business that no operation may change. */
const atB = (field: Field, value: unknown) => ({ [field]: { b: value, other: withIds(1) } });

/** A case in which the operation changes the field of business "b" from `before` to `after`. */
const change = (field: Field, before: unknown, payload: object, after: unknown): Cases[number] => [
  atB(field, before),
  { businessId: "b", business_id: "b", ...payload },
  atB(field, after),
];

/**
 * The id is text, while the lists it is used on hold the number 1. Cases with this record thus
 * also check that ids match across both types.
 */
const renamed = { id: "1", name: "New" };

/**
 * The payload is the error itself. It is stored as it came, and `loading` goes off.
 */
const fails: Cases = [[{ loading: true }, "Refused", { loading: false, errorMessage: "Refused" }]];

/**
 * The copy of business "b" in the details.
 */
const details = (fields?: object) => ({ business: { b: { id: "b", ...fields } } });
/**
 * The copy in the list, placed after "a", so that a case notices if an update moves it.
 */
const listed = (fields?: object) => ({ myBusinessList: [{ id: "a" }, { id: "b", ...fields }] });
/**
 * For operations whose effect on both copies matters. If the third entry of a case names one copy
 * only, the other must keep its old value.
 */
const bothCopies = (fields?: object) => ({ ...details(fields), ...listed(fields) });

/**
 * The new value belongs in the details, and the list entry must not receive it. The second row has
 * no stored business, and the operation must not create one from a single setting.
 */
const setsDetail = (field: string, key: string): Cases => [
  [bothCopies(), { businessId: "b", [key]: "new" }, details({ [field]: "new" })],
  [{}, { businessId: "b", [key]: "new" }, {}],
];

/**
 * A created business goes to the front with role 1 in both copies. Loaded businesses are appended,
 * and `isRefresh` without a list leaves none. Fetched details replace the old ones but are merged
 * into the list entry: `allow_queue` vanishes from the details and stays in the list.
 * `updateBusinessInfo` takes the name and the avatar, keeps role 2 although 3 arrives, and writes
 * the status to `businessState` alone. Of the settings, `allow_shipping` reaches just the details.
 * After a deletion, the details stay and the status becomes "deleted".
 */
const businessCases = {
  setErrorMessage: [
    [{ loading: true }, "First", { errorMessage: "First" }],
    [{ loading: true, errorMessage: "First" }, "Second", { loading: false, errorMessage: "Second" }],
  ],
  createBusinessError: fails,
  getAllBusinessError: fails,
  createBusinessSuccess: [
    [
      { loading: true, myBusinessList: withIds("a") },
      { id: "b", state: "draft" },
      {
        loading: false,
        ...details({ state: "draft", role: 1 }),
        myBusinessList: [{ id: "b", state: "draft", role: 1 }, { id: "a" }],
        businessState: { b: "draft" },
      },
    ],
  ],
  getAllBusinessSuccess: [
    [
      { myBusinessList: withIds("a") },
      { myBusinessList: [{ id: "b", state: "draft" }] },
      { ...listed({ state: "draft" }), businessState: { b: "draft" } },
    ],
    [listed(), { isRefresh: true }, { myBusinessList: [] }],
  ],
  fetchBusinessDetailSuccess: [
    [
      bothCopies({ allow_queue: true }),
      { id: "b", state: "validated" },
      {
        ...details({ state: "validated" }),
        ...listed({ allow_queue: true, state: "validated" }),
        businessState: { b: "validated" },
      },
    ],
    [{ myBusinessList: withIds("a") }, { id: "b" }, bothCopies()],
  ],
  deleteBusinessSuccess: [
    [bothCopies(), { business_id: "b" }, { myBusinessList: withIds("a"), businessState: { b: "deleted" } }],
  ],
  updateBusinessState: [
    [
      bothCopies(),
      { businessId: "b", businessState: "refused" },
      { ...bothCopies({ state: "refused" }), businessState: { b: "refused" } },
    ],
  ],
  updateBusinessInfo: [
    [
      bothCopies({ role: 2 }),
      { business: { id: "b", name: "New", avatar: "n.png", role: 3, state: "draft" } },
      { ...bothCopies({ role: 2, name: "New", avatar: "n.png" }), businessState: { b: "draft" } },
    ],
    [bothCopies(), {}, {}],
  ],
  updateBusinessSettingSuccess: [
    [
      bothCopies(),
      { businessId: "b", response: { allow_queue: true, last_order_time: 30, allow_shipping: 0 } },
      {
        ...details({ allow_queue: true, last_order_time: 30, allow_shipping: 0 }),
        ...listed({ allow_queue: true, last_order_time: 30 }),
      },
    ],
  ],
  updateBusinessQueueAllowSuccess: [
    [bothCopies(), { businessId: "b", isAllow: false }, bothCopies({ allow_queue: false })],
  ],
  updateCurrentWorkingTime: [
    [bothCopies(), { businessId: "b", response: "9~18" }, listed({ current_working_time: "9~18" })],
  ],
  updateBusinessNotificationSettingSuccess: setsDetail("notification_settings", "response"),
  updateBusinessQrSuccess: setsDetail("dynamic_link", "dynamicLink"),
  updateQueueQrSuccess: setsDetail("queue_link", "queueLink"),
  adminUpdateVoucherSetting: setsDetail("voucher_settings", "data"),
  adminUpdatePaymentSetting: setsDetail("payment_setting", "data"),
  adminUpdateAutoKitchenCompleteSetting: setsDetail("auto_complete_kitchen_setting", "data"),
  adminUpdateAutoKioskCompleteSetting: setsDetail("auto_finish_kiosk_setting", "data"),
  fetchBusinessCategoriesSuccess: [[{}, [{ type: 4 }], { businessCategories: [{ type: 4 }] }]],
  updateFranchiseBusinessList: [[{}, withIds("f"), { franchiseBusinessList: withIds("f") }]],
  updateFranchiseSetting: [
    [{}, [{ businessId: "b", setting: { on: 1 } }, { businessId: "c" }], { franchiseBrandSetting: { b: { on: 1 } } }],
  ],
} satisfies Record<string, Cases>;

/**
 * Matches the user id stored above, so this member is the signed-in user.
 */
const me = { member_id: "me", role: 3 };
const you = { member_id: "you", role: 3 };
/**
 * Role 3 stands in two places: in the details, as the user's own role, and in the member list.
 */
const staffed = { ...details({ role: 3 }), members: { b: [me, you] } };

/**
 * Loading replaces the list, adding appends to it, and a removal reads the ids from
 * `removed_members`. `updateBusinessMemberSuccess` replaces the whole entry: the new one has no
 * role, so role 3 is gone. The working state changes only for the ids given. A new role for "you"
 * goes into the member list, while one for "me" goes into the details and leaves the list alone;
 * with neither a role nor members stored, nothing happens. Clearing a business leaves empty
 * entries, not missing ones.
 */
const memberCases = {
  getAllMemberManagerError: fails,
  addBusinessMemberError: fails,
  deleteBusinessMemberError: fails,
  updateBusinessMemberRoleError: fails,
  getAllMemberManagerSuccess: [
    [
      { loading: true, members: { b: [me] } },
      { business_id: "b", response: { members: [you] } },
      { loading: false, members: { b: [you] } },
    ],
  ],
  addBusinessMemberSuccess: [change("members", [me], { response: [you] }, [me, you])],
  deleteBusinessMemberSuccess: [change("members", [me, you], { response: { removed_members: ["me"] } }, [you])],
  updateBusinessMemberSuccess: [
    change("members", [me, you], { member: { member_id: "me" } }, [{ member_id: "me" }, you]),
  ],
  updateBusinessWorkingMemberSuccess: [
    change("members", [me, you], { member_ids: ["you"], is_working: true }, [me, { ...you, is_working: true }]),
  ],
  updateBusinessMemberRoleSuccess: [
    [
      staffed,
      { business_id: "b", member_id: "you", role: 2, isNeedUpdate: true },
      { members: { b: [me, { ...you, role: 2 }] } },
    ],
    [staffed, { business_id: "b", member_id: "me", role: 2 }, details({ role: 2 })],
    [details(), { business_id: "b", member_id: "me", role: 2 }, {}],
  ],
  clearBusinessSuccess: [
    [staffed, { business_id: "b" }, { members: { b: [] }, productList: { b: { total: 0, products: [] } } }],
  ],
} satisfies Record<string, Cases>;

/**
 * Without items it yields an empty list, which is how a category looks once its last item has
 * left.
 */
const category = (id: string, ...menu_items: object[]) => ({ id, menu_items });
/**
 * Names two categories, so removing it from one must leave the other untouched.
 */
const rice = { id: "rice", categories: withIds("A", "C") };
const tea = { id: "tea", position: 2 };
/**
 * Rice stands in four places: `menu`, both categories and the recommended items. Tea is in
 * category "A" alone and shows that neighbours survive.
 */
const stocked = {
  menu: { rice },
  groupMenu: { A: category("A", { id: "rice" }, tea), C: category("C", { id: "rice" }) },
  proposal: { b: { menu_items: withIds("rice") } },
};
/**
 * Compared with `rice`, it leaves "C", gets position 3 in "A" and enters "B", which the state does
 * not contain yet.
 */
const movedRice = {
  id: "rice",
  status: "AVAILABLE",
  categories: [
    { id: "A", position: 3 },
    { id: "B", name: "Bowls" },
  ],
};
/**
 * `is_proposal` decides whether an item belongs among the recommended ones. `movedRice` lacks it
 * and therefore drops out of them.
 */
const proposedTea = { id: "tea", is_proposal: true };
const utilities = (...menu_items: object[]) => ({ utility: { b: { menu_items } } });
const options = { menuOptions: withIds(1, 2) };

/**
 * A fetched menu replaces the old one. The item without an id is dropped, references lose the
 * name, and "soup", which has no position, precedes tea at 2. Updating category "A" with tea alone
 * takes "A" from rice's categories and adds it to tea's; without `menu_items` the items keep
 * theirs. Deleting an item or changing its status with a `category_id` affects that one reference,
 * and without it all places. A utility takes its position, 3, from the item's first category, and
 * is not stored for a business without utilities.
 */
const menuCases = {
  fetchAllGroupMenuSuccess: [
    [
      stocked,
      {
        business_id: "b",
        response: { all: [tea, {}], category: [category("D", { ...tea, name: "Tea" }, { id: "soup" })] },
      },
      {
        menu: { tea },
        groupMenu: { D: category("D", { id: "soup" }, tea) },
        proposal: { b: { menu_items: [] } },
        ...utilities(),
      },
    ],
  ],
  addGroupMenuSuccess: [[{}, { response: category("A", tea) }, { groupMenu: { A: category("A", tea) } }]],
  updateGroupMenuSuccess: [
    [
      { menu: { rice, tea: { id: "tea", categories: withIds("C") } } },
      { response: category("A", { id: "tea" }) },
      {
        menu: { rice: { id: "rice", categories: withIds("C") }, tea: { id: "tea", categories: withIds("C", "A") } },
        groupMenu: { A: category("A", { id: "tea", categories: withIds("C", "A") }) },
      },
    ],
    [{ menu: { rice } }, { response: { id: "A", name: "New" } }, { groupMenu: { A: { id: "A", name: "New" } } }],
  ],
  changeOrderGroupSuccess: [
    [
      { groupMenu: { A: { id: "A" } } },
      {
        groupList: [
          { category_id: "A", position: 4 },
          { category_id: "X", position: 1 },
        ],
      },
      { groupMenu: { A: { id: "A", position: 4 } } },
    ],
  ],
  deleteGroupMenuSuccess: [[stocked, { request: { category_id: "A" } }, { groupMenu: { C: stocked.groupMenu.C } }]],
  addMenuListSuccess: [
    [
      { menu: { tea } },
      { response: [rice] },
      { menu: { rice }, groupMenu: { A: category("A", { id: "rice" }), C: stocked.groupMenu.C } },
    ],
  ],
  addMenuItemSuccess: [
    [
      stocked,
      { businessId: "b", response: proposedTea },
      { menu: { rice, tea: proposedTea }, proposal: { b: { menu_items: [{ id: "rice" }, proposedTea] } } },
    ],
  ],
  updateMenuItemSuccess: [
    [
      stocked,
      { businessId: "b", response: movedRice },
      {
        menu: { rice: movedRice },
        groupMenu: {
          A: category("A", tea, { id: "rice", position: 3, status: "AVAILABLE" }),
          B: { ...category("B", { id: "rice", status: "AVAILABLE" }), name: "Bowls" },
          C: category("C"),
        },
        proposal: { b: { menu_items: [] } },
      },
    ],
  ],
  deleteMenuItemSuccess: [
    [
      stocked,
      { businessId: "b", menu_item_id: "rice", category_id: "C" },
      { groupMenu: { ...stocked.groupMenu, C: category("C") } },
    ],
    [
      stocked,
      { businessId: "b", menu_item_id: "rice" },
      { menu: {}, groupMenu: { A: category("A", tea), C: category("C") }, proposal: { b: { menu_items: [] } } },
    ],
  ],
  changeStatusMenuItemSuccess: [
    [
      stocked,
      { menu_item_id: "rice", category_id: "C", is_active: true },
      { groupMenu: { ...stocked.groupMenu, C: category("C", { id: "rice", is_active: true }) } },
    ],
    [
      stocked,
      { menu_item_id: "rice", is_active: false },
      {
        menu: { rice: { ...rice, is_active: false } },
        groupMenu: {
          A: category("A", { id: "rice", is_active: false }, tea),
          C: category("C", { id: "rice", is_active: false }),
        },
      },
    ],
  ],
  updateMenuUtilitySuccess: [
    [utilities(tea), { businessId: "b", response: movedRice }, utilities(tea, { ...movedRice, position: 3 })],
    [{}, { businessId: "b", response: movedRice }, {}],
  ],
  deleteMenuUtilitySuccess: [[utilities(tea, rice), { businessId: "b", menu_item_id: "tea" }, utilities(rice)]],
  changeStatusMenuUtilitySuccess: [
    [utilities(tea), { businessId: "b", menu_item_id: "tea", is_active: true }, utilities({ ...tea, is_active: true })],
  ],
  fetchMenuOptionsSuccess: [[options, withIds(3), { menuOptions: withIds(3) }]],
  createMenuOptionSuccess: [[options, { id: 3 }, { menuOptions: withIds(1, 2, 3) }]],
  duplicateMenuOptionSuccess: [[options, withIds(3, 4), { menuOptions: withIds(1, 2, 3, 4) }]],
  updateMenuOptionSuccess: [[options, renamed, { menuOptions: [renamed, { id: 2 }] }]],
  deleteMenuOptionSuccess: [[options, "1", { menuOptions: withIds(2) }]],
} satisfies Record<string, Cases>;

/**
 * The code doubles as the id unless `fields` gives another one.
 */
const table = (code: string, fields?: object) => ({ id: code, code, type: "ALLOW_BOOKING", ...fields });
/**
 * Derives the total from the list, so a case fails if a reducer changes the products and forgets
 * the count.
 */
const products = (...list: object[]) => ({ productList: { b: { total: list.length, products: list } } });

/**
 * The second page is appended to the first, unless `needClear` asks for a fresh list.
 */
const pagesOfVouchers = (field: Field): Cases => [
  change(field, withIds(1), { response: withIds(2) }, withIds(1, 2)),
  change(field, withIds(1), { response: withIds(2), needClear: true }, withIds(2)),
];
/**
 * Its three products are the source of the `number_of_product: 3` expected after creation.
 */
const productVoucher = { id: "v", status: "active", voucher_type: "product_voucher", products: [1, 2, 3] };
/**
 * Must stand before the ended stamp even when it arrives later, so the list is ordered by state
 * and not by arrival.
 */
const runningStamp = { id: 1, is_active: true, status: "active" };
const endedStamp = { id: 2, status: "expired" };

/**
 * Codes sort as numbers: "9" precedes "10". Of two products with code "2", the active twin comes
 * first. An updated product keeps its place even if its code goes from 1 to 3, but an INACTIVE one
 * moves to the end. Creating a product turns `need_create_product` off, and an update with no
 * products stored turns it on. New categories go to the front one after the other, so X and Y end
 * as Y, X, while A stays. A voucher moves to the list of its new status; a deletion without a
 * status looks in the expired list.
 */
const catalogueCases = {
  fetchProductListSuccess: [
    [{}, { businessId: "b", response: { products: [table("10"), table("9")] } }, products(table("9"), table("10"))],
  ],
  duplicateProductListSuccess: [
    [products(table("2")), { businessId: "b", data: [table("1")] }, products(table("1"), table("2"))],
  ],
  createProductSuccess: [
    [
      { ...details(), ...products(table("1"), table("2")) },
      { businessId: "b", product: table("2", { id: "twin", is_active: true }) },
      {
        ...details({ need_create_product: false }),
        ...products(table("1"), table("2", { id: "twin", is_active: true }), table("2")),
      },
    ],
  ],
  updateProductListSuccess: [
    [
      products(table("1"), table("2")),
      { businessId: "b", data: table("3", { id: "1" }) },
      products(table("3", { id: "1" }), table("2")),
    ],
    [
      products(table("1"), table("2")),
      { businessId: "b", data: table("1", { type: "INACTIVE" }) },
      products(table("2"), table("1", { type: "INACTIVE" })),
    ],
    [details(), { businessId: "b", data: table("1") }, details({ need_create_product: true })],
  ],
  deleteBusinessProductSuccess: [
    [products(table("1"), table("2")), { businessId: "b", productId: 1 }, products(table("2"))],
    [products(table("1")), { businessId: "b", productId: 7 }, {}],
  ],
  createOrUpdateProductCategorySuccess: [
    change(
      "productCategoryList",
      withIds("A"),
      { productCategoryList: withIds("X", "A", "Y") },
      withIds("Y", "X", "A"),
    ),
    change("productCategoryList", withIds("A"), { isOverriding: true }, []),
  ],
  deleteProductCategorySuccess: [change("productCategoryList", withIds(1, 2), { productCategoryId: 1 }, withIds(2))],

  updateVoucherPendingListSuccess: pagesOfVouchers("voucherList"),
  updateVoucherListActiveSuccess: pagesOfVouchers("voucherListActive"),
  updateVoucherListExpiredSuccess: pagesOfVouchers("voucherListExpired"),
  createVoucherSuccess: [
    change("voucherListActive", withIds(1), { response: productVoucher }, [
      { ...productVoucher, number_of_product: 3 },
      { id: 1 },
    ]),
  ],
  updateVoucherSuccess: [
    change("voucherList", withIds(0, 1), { response: { id: 1, status: "pending" } }, [
      { id: 0 },
      { id: 1, status: "pending" },
    ]),
    change("voucherListActive", withIds(0, 1), { response: renamed }, [{ id: 0 }, renamed]),
    [
      { voucherListActive: { b: withIds(1) } },
      { businessId: "b", response: { id: 1, status: "expired" } },
      { voucherListActive: { b: [] }, voucherListExpired: { b: [{ id: 1, status: "expired" }] } },
    ],
  ],
  deleteVoucherListSuccess: [
    change("voucherList", withIds(1, 2), { voucher_id: 1, status: "pending" }, withIds(2)),
    change("voucherListActive", withIds(1, 2), { voucher_id: 7, status: "active" }, withIds(1, 2)),
    change("voucherListExpired", withIds(1, 2), { voucher_id: 2 }, withIds(1)),
  ],
  fetchAdminStampListSuccess: [
    change("stampList", [endedStamp], { response: [runningStamp] }, [runningStamp, endedStamp]),
    change("stampList", [endedStamp], { response: [], isNeedClear: true }, []),
  ],
  adminAddOrUpdateStampSuccess: [
    change("stampList", [endedStamp], { response: runningStamp }, [runningStamp, endedStamp]),
  ],
  adminDeleteStampSuccess: [change("stampList", [runningStamp, endedStamp], { stamp_id: 1 }, [endedStamp])],
} satisfies Record<string, Cases>;

/**
 * Known records are replaced in place and new ones appended: 2, "1" and 3 saved over 1 give "1",
 * 2, 3. With `isOverriding` only the new ones remain. A payload without a business must change
 * nothing.
 */
const savesIn = (field: Field): Cases => [
  change(field, withIds(1), { dataList: [{ id: 2 }, renamed, { id: 3 }] }, [renamed, ...withIds(2, 3)]),
  change(field, withIds(1), { dataList: withIds(2), isOverriding: true }, withIds(2)),
  [{}, { dataList: withIds(2) }, {}],
];
/**
 * `key` names the payload field that carries the id. The second row makes sure that deleting from
 * a business without a list does not create an empty one.
 */
const deletesFrom = (field: Field, key = "id"): Cases => [
  change(field, withIds(1, 2), { [key]: "1" }, withIds(2)),
  [{}, { businessId: "b", [key]: 1 }, {}],
];
/**
 * An empty answer is stored as an empty list, so the business gets an entry even if it had none.
 */
const fetches = (field: Field, key: string): Cases => [
  change(field, withIds(1), { [key]: withIds(2) }, withIds(2)),
  [{}, { businessId: "b", [key]: [] }, { [field]: { b: [] } }],
];
/**
 * `order` gives the ids expected once 2 has joined 1: "2, 1" for lists that put new records first,
 * "1, 2" for those that append.
 */
const adds = (field: Field, ...order: number[]): Cases => [
  change(field, withIds(1), { data: { id: 2 } }, withIds(...order)),
];
/**
 * The record is replaced where it stands. One with an unknown id is ignored, not added.
 */
const updates = (field: Field): Cases => [
  change(field, withIds(1, 2), { data: renamed }, [renamed, { id: 2 }]),
  change(field, withIds(2), { data: renamed }, withIds(2)),
];

/**
 * The saving reducers take several records in `dataList`, the others one in `data`; their
 * deletions get the bare id in that same field. New rewards and price adjustments go first, new
 * printers last. Tablet announcements form a single list for all businesses, yet their deletion
 * needs a `businessId` in the payload and does nothing without one. `updatePrintSettingSuccess`
 * must leave the printers as they are, even if the data has the id of a stored printer.
 */
const editedListCases = {
  createOrUpdateRoleSuccess: savesIn("roles"),
  deleteRoleSuccess: deletesFrom("roles"),
  createOrUpdateBenefitSuccess: savesIn("benefits"),
  deleteBenefitSuccess: deletesFrom("benefits"),
  createOrUpdateFacilitySuccess: savesIn("facilities"),
  deleteFacilitySuccess: deletesFrom("facilities"),
  createOrUpdateFestivalSuccess: savesIn("festivals"),
  deleteFestivalSuccess: deletesFrom("festivals"),
  createOrUpdateCustomerRankSuccess: savesIn("customerRanks"),
  createOrUpdateFranchiseSuccess: savesIn("franchiseList"),
  deleteFranchiseSuccess: deletesFrom("franchiseList"),
  createOrUpdateGoodsMallBannerSuccess: savesIn("goodsMallList"),
  deleteGoodsMallSuccess: deletesFrom("goodsMallList"),
  updateTabletAnnounceSuccess: [
    [{ tabletAnnounce: withIds(1) }, { dataList: withIds(2) }, { tabletAnnounce: withIds(1, 2) }],
    [{ tabletAnnounce: withIds(1) }, { isOverriding: true }, { tabletAnnounce: [] }],
  ],
  deleteTabletAnnounceSuccess: [
    [{ tabletAnnounce: withIds(1) }, { businessId: "b", id: 1 }, { tabletAnnounce: [] }],
    [{ tabletAnnounce: withIds(1) }, { id: 1 }, {}],
  ],
  fetchRewardsSuccess: fetches("rewards", "data"),
  addRewardSuccess: adds("rewards", 2, 1),
  updateRewardSuccess: updates("rewards"),
  deleteRewardSuccess: deletesFrom("rewards", "data"),
  fetchPriceAdjustmentSuccess: fetches("priceAdjustmentList", "data"),
  addPriceAdjustmentSuccess: adds("priceAdjustmentList", 2, 1),
  updatePriceAdjustmentSuccess: updates("priceAdjustmentList"),
  deletePriceAdjustmentSuccess: deletesFrom("priceAdjustmentList", "data"),
  fetchPrintersSuccess: fetches("printers", "data"),
  addPrinterSuccess: adds("printers", 1, 2),
  updatePrinterSuccess: updates("printers"),
  deletePrinterSuccess: deletesFrom("printers", "data"),
  updatePrintSettingSuccess: [change("printers", withIds(1), { data: renamed }, withIds(1))],
} satisfies Record<string, Cases>;

/**
 * Two-digit days keep the dates comparable as text, so 20 belongs between 10 and 30.
 */
const closedOn = (...days: number[]) => days.map((day) => ({ date: `2031-05-${day}` }));
/**
 * Differs from `off` in nothing but `is_active`, so a case with both isolates the effect of
 * switching.
 */
const on = { id: 1, is_active: true };
const off = { id: 1, is_active: false };
/**
 * Couples the list with the flag in the details that tells whether a working time must still be
 * created. Both have to be right for a case to pass.
 */
const working = (need_create_working_time: boolean, ...list: object[]) => ({
  ...details({ need_create_working_time }),
  workingTimeList: { b: list },
});
/**
 * The details are present but have no flag, so a break time that touched the working time flag
 * would fail the case.
 */
const resting = (...list: object[]) => ({ ...details(), breakTimeList: { b: list } });
/**
 * By default the id equals the time. A case may pass a matcher instead, for ids generated in the
 * reducer.
 */
const at = (booking_time: string, id: unknown = booking_time) => ({ id, booking_time });

/**
 * Saving a working time turns the flag off, and saving `off` over `on` leaves it off. Deleting 3
 * and 1 leaves only 4, which is not active, so the flag goes on; deleting 3 beside an active time
 * leaves the flag as it was. Switching the last active time off turns it on, and switching one on
 * turns it off. Close dates are added in order, but not to a business whose list is not stored. A
 * new booking time is sorted between its neighbours and gets a generated id of 36 characters.
 */
const scheduleCases = {
  fetchBusinessCloseDateSuccess: fetches("closeDateList", "response"),
  addBusinessCloseDateSuccess: [
    change("closeDateList", closedOn(10, 30), { response: closedOn(20) }, closedOn(10, 20, 30)),
    [{}, { businessId: "b", response: closedOn(20) }, {}],
  ],
  deleteBusinessCloseDateSuccess: [
    change("closeDateList", closedOn(10, 20), { request: { business_id: "b", dates: ["2031-05-10"] } }, closedOn(20)),
  ],
  fetchBusinessWorkingTimeSuccess: fetches("workingTimeList", "response"),
  updateWorkingTimeSuccess: [
    [working(true, { id: 2 }), { businessId: "b", response: on }, working(false, { id: 2 }, on)],
    [working(false, on), { businessId: "b", response: off }, working(false, off)],
  ],
  deleteWorkingTimeSuccess: [
    [working(false, ...withIds(3, 4), on), { businessId: "b", ids: [3, 1] }, working(true, { id: 4 })],
    [working(true, { id: 3 }, on), { businessId: "b", ids: [3] }, working(true, on)],
  ],
  setActiveWorkingTimeSuccess: [
    [working(false, on), { businessId: "b", id: 1, isActive: false }, working(true, off)],
    [working(true, off), { businessId: "b", id: 1, isActive: true }, working(false, on)],
  ],
  fetchBusinessBreakTimeSuccess: fetches("breakTimeList", "response"),
  updateBreakTimeSuccess: [[resting(), { businessId: "b", response: on }, resting(on)]],
  deleteBreakTimeSuccess: [[resting(on, { id: 2 }), { businessId: "b", ids: [1, 2] }, resting()]],
  setActiveBreakTimeSuccess: [[resting(on), { businessId: "b", id: 1, isActive: false }, resting(off)]],
  fetchBookingTimeSuccess: fetches("bookingTimeList", "response"),
  addBookingTimeSuccess: [
    change("bookingTimeList", [at("09:00"), at("20:00")], { booking_times: ["18:00"] }, [
      at("09:00"),
      at("18:00", expect.stringMatching(/^[\da-f-]{36}$/)),
      at("20:00"),
    ]),
  ],
  deleteBookingTimeSuccess: [
    change("bookingTimeList", [at("09:00"), at("20:00")], { booking_times: ["09:00"] }, [at("20:00")]),
  ],
} satisfies Record<string, Cases>;

/**
 * Stars are text here, while a review has a number, so counting must match "4" with 4. The count
 * for five stars is fixed, to show that other rows stay as they are.
 */
const stars = (total: number | undefined, fours: number) => ({
  total,
  number_of_reviews_by_star: [
    { star: "4", number_of_reviews: fours },
    { star: "5", number_of_reviews: 1 },
  ],
});
/**
 * Page 1 replaces the list and page 2 extends it. The summary is taken from the answer both times,
 * since it describes all reviews and not one page.
 */
const pagesOfReviews = (list: Field, summary: Field): Cases =>
  [1, 2].map((page) => [
    { [list]: withIds(1) },
    { page, reviews: withIds(2), total: 2, stars: stars(2, 1).number_of_reviews_by_star },
    { [list]: page === 1 ? withIds(2) : withIds(1, 2), [summary]: stars(2, 1) },
  ]);
/**
 * Review 1 has no answer yet and review 2 has one, so an id tells which list an operation should
 * change.
 */
const reviews = { clientUnRateList: withIds(1), adminRatedList: withIds(2) };
/**
 * Has four stars, so counts move in the row of star "4".
 */
const answered = { id: "1", star_number: 4 };

/**
 * A reply moves the review to the front of the answered list. The unanswered total falls from 3 to
 * 2 and its fours from 2 to 1; on the other side a missing total becomes 1 and the fours go from 0
 * to 1. A total of 0 stays 0 instead of turning negative, and no star rows are invented. The
 * customer's variant copies just the reply fields, so `star_number` does not appear. An edited
 * review is looked for in both lists and takes neither `review_id` nor `booking` from the
 * response; an unknown id changes nothing.
 */
const reviewCases = {
  fetchAdminUnRatingList: pagesOfReviews("clientUnRateList", "numberStarUnRate"),
  fetchAdminRatedList: pagesOfReviews("adminRatedList", "numberStarRated"),
  adminReplyRatingSuccess: [
    [
      { ...reviews, numberStarUnRate: stars(3, 2), numberStarRated: stars(undefined, 0) },
      { response: answered },
      {
        clientUnRateList: [],
        adminRatedList: [answered, { id: 2 }],
        numberStarUnRate: stars(2, 1),
        numberStarRated: stars(1, 1),
      },
    ],
    [
      { numberStarUnRate: { total: 0 } },
      { response: answered },
      { adminRatedList: [answered], numberStarRated: { total: 1 } },
    ],
  ],
  adminReplyRatingCustomerSuccess: [
    [
      reviews,
      { response: { ...answered, can_reply: false, reply_message: "Thanks" } },
      { clientUnRateList: [{ id: 1, can_reply: false, reply_message: "Thanks" }] },
    ],
  ],
  updateBusinessListReviewSuccess: [
    [
      reviews,
      { review_id: 2, response: { review_id: 2, message: "Fine", booking: 9 } },
      { adminRatedList: [{ id: 2, message: "Fine" }] },
    ],
    [reviews, { review_id: 7, response: { review_id: 7, message: "Fine" } }, {}],
  ],
  deleteBusinessListReviewSuccess: [
    [reviews, { review_id: 1 }, { clientUnRateList: [] }],
    [reviews, { review_id: 2 }, { adminRatedList: [] }],
  ],
} satisfies Record<string, Cases>;

/**
 * The id lies inside `user`, so customers cannot be matched by an `id` of their own as other
 * records are.
 */
const customers = (...ids: string[]) => ids.map((id) => ({ user: { id } }));
/**
 * The counter is fixed at 1, so that a different value in a later page stands out.
 */
const summary = (...ids: string[]) => ({ customers: customers(...ids), loyal_customers: 1 });

/**
 * Puts customer "u" into all four customer lists at once, because a change of type must reach
 * every copy. The counters exist only in the booked summary.
 */
function everyCustomerList(customer_type: string, counters: object) {
  // "v" has no type and must come through unchanged.
  const list = [{ user: { id: "u" }, customer_type }, ...customers("v")];
  return {
    bookedCustomer: { b: { customers: list, ...counters } },
    loyalCustomer: { b: list },
    limitedCustomer: { b: list },
    boomCustomer: { b: list },
  };
}

/**
 * The payload is the booking itself, without a business, because the bookings form one list.
 */
const replacesBooking: Cases = [
  [{ adminBookingList: withIds(1, 2) }, renamed, { adminBookingList: [renamed, { id: 2 }] }],
];
/**
 * Carries its business inside, which is where the queue reducers look for it.
 */
const ticket = { id: 1, business: { id: "b" } };
/**
 * A known ticket is merged, so the name "Kim" survives a response without one, and a new ticket
 * goes to the end. The third response names no business and is ignored, although the payload has a
 * `businessId`.
 */
const upsertsTicket: Cases = [
  change("queues", [{ id: 1, name: "Kim" }], { response: ticket }, [{ ...ticket, name: "Kim" }]),
  change("queues", withIds(2), { response: ticket }, [{ id: 2 }, ticket]),
  change("queues", withIds(2), { response: { id: 1 } }, withIds(2)),
];
/**
 * A finished ticket and a cancelled one both leave the queue, and the others keep their order.
 */
const leavesQueue: Cases = [change("queues", withIds(1, 2), { response: ticket }, withIds(2))];
/**
 * Always fills both statuses, so a case also shows that the list of the other status did not
 * change by accident.
 */
const announced = (pending: object[], done: object[]) => ({
  announcements: { PENDING: { b: pending }, DONE: { b: done } },
});
const twoAnnounced = announced(withIds(1), withIds(2));
/**
 * The address of the pending list: the status chooses the map, the business the list inside it.
 */
const pending = { businessId: "b", status: "PENDING" };

/**
 * `screenType` chooses the customer list; page 1 replaces it and later pages extend it. Customer
 * "u", present in both booked pages, appears once, and the 9 of page 2 does not replace the
 * counter 1. Changing "u" from LOYAL to RESTRICTED lowers one counter to 0 and starts the other at
 * 1; without a new type the customer becomes NORMAL. An event keeps its 5 views though 0 is sent.
 * A kitchen badge may come for one business or as a map of several, and is merged in both forms.
 * An announcement that becomes DONE moves to the front of that list.
 */
const dailyWorkCases = {
  fetchBookedCustomerSuccess: [
    change("loyalCustomer", customers("u"), { screenType: "RANK", pageNumber: 1, data: summary("v") }, customers("v")),
    change(
      "limitedCustomer",
      customers("u"),
      { screenType: "RESTRICTED", pageNumber: 2, data: summary("v") },
      customers("u", "v"),
    ),
    change("boomCustomer", [], { screenType: "BOOM", pageNumber: 1, data: summary("v") }, customers("v")),
    change("bookedCustomer", {}, { screenType: "NORMAL", pageNumber: 1, data: summary("v") }, summary("v")),
    change(
      "bookedCustomer",
      summary("u"),
      { pageNumber: 2, data: { ...summary("u", "v"), loyal_customers: 9 } },
      summary("u", "v"),
    ),
  ],
  setCustomerTypeSuccess: [
    [
      everyCustomerList("LOYAL", { loyal_customers: 1 }),
      { businessId: "b", uid: "u", old_customer_type: "LOYAL", new_customer_type: "RESTRICTED" },
      everyCustomerList("RESTRICTED", { loyal_customers: 0, restricted_customers: 1 }),
    ],
    [
      everyCustomerList("LOYAL", { loyal_customers: 1 }),
      { businessId: "b", uid: "u", old_customer_type: "LOYAL" },
      everyCustomerList("NORMAL", { loyal_customers: 0 }),
    ],
  ],
  fetchAdminBookingListSuccess: [
    [{ adminBookingList: withIds(1) }, { data: { bookings: withIds(2) } }, { adminBookingList: withIds(1, 2) }],
    [
      { adminBookingList: withIds(1) },
      { data: { bookings: withIds(2) }, needClear: true },
      { adminBookingList: withIds(2) },
    ],
  ],
  confirmBookingSuccess: replacesBooking,
  adminCancelBookingSuccess: replacesBooking,
  fetchListEventSuccess: [
    change("eventList", withIds(1), { pageNumber: 1, response: { events: withIds(2) } }, withIds(2)),
    change("eventList", withIds(1), { pageNumber: 2, response: { events: withIds(2) } }, withIds(1, 2)),
  ],
  createEventSuccess: [change("eventList", withIds(1), { eventModel: { id: 2 } }, withIds(2, 1))],
  createEventError: fails,
  updateEventSuccess: [
    change("eventList", [{ id: 1, views: 5 }], { eventId: 1, eventModel: { name: "New", views: 0 } }, [
      { id: 1, name: "New", views: 5 },
    ]),
  ],
  deleteEventSuccess: deletesFrom("eventList", "eventId"),
  fetchAdminRewardSettingSuccess: [
    change("rewardSetting", { rate: 1, cap: 2 }, { response: { cap: 3 } }, { rate: 1, cap: 3 }),
  ],
  fetchQueueListSuccess: fetches("queues", "response"),
  addOrUpdateQueue: upsertsTicket,
  callCustomerQueueSuccess: upsertsTicket,
  confirmQueueDoneSuccess: leavesQueue,
  cancelQueueSuccess: leavesQueue,
  updateKitchenBadge: [
    change("kitchenBadge", { open: 1, late: 2 }, { badge: { late: 0 } }, { open: 1, late: 0 }),
    [
      { kitchenBadge: { b: { open: 1 } } },
      { badge: { b: { late: 2 }, c: { open: 3 } } },
      { kitchenBadge: { b: { open: 1, late: 2 }, c: { open: 3 } } },
    ],
  ],
  fetchAnnouncementsSuccess: [
    [twoAnnounced, { ...pending, data: withIds(3) }, announced(withIds(1, 3), withIds(2))],
    [
      twoAnnounced,
      { businessId: "b", status: "DONE", data: withIds(3), refreshing: true },
      announced(withIds(1), withIds(3)),
    ],
  ],
  addAnnouncementSuccess: [[twoAnnounced, { ...pending, data: { id: 3 } }, announced(withIds(3, 1), withIds(2))]],
  deleteAnnouncementSuccess: [[twoAnnounced, { ...pending, data: "1" }, announced([], withIds(2))]],
  updateAnnouncementSuccess: [
    [twoAnnounced, { ...pending, data: renamed }, announced([renamed], withIds(2))],
    [
      twoAnnounced,
      { ...pending, data: { id: 1, status: "DONE" } },
      announced([], [{ id: 1, status: "DONE" }, { id: 2 }]),
    ],
    [twoAnnounced, { ...pending, data: { id: 7, status: "DONE" } }, {}],
  ],
} satisfies Record<string, Cases>;

// The tables are spread into one object, so a reducer name used in two of them would silently lose
// its earlier cases. Keep the names distinct.
testReducers(ownerSlice, {
  ...businessCases,
  ...memberCases,
  ...menuCases,
  ...catalogueCases,
  ...editedListCases,
  ...scheduleCases,
  ...reviewCases,
  ...dailyWorkCases,
});

test("areas are named by the service, whose codes may be numbers, until the user signs out", () => {
  // One code is padded text and the other a plain number. The lookups below use "004" for the area
  // with code 4, so both forms must count as equal.
  appStore.dispatch(
    fetchBusinessCategoriesSuccess([
      { type: "002", name: "Restaurant" },
      { type: 4, name: "Hotel" },
    ]),
  );
  // Signing in after the areas have been loaded must not remove them, or the names below would be
  // empty.
  appStore.dispatch(loginSuccess({ uid: "me" }));
  // "999" is unknown and is skipped. The first known code wins, so the answer is the hotel
  // although "002" would match as well.
  expect(getBusinessAreaName(["999", "004", "002"])).toBe("Hotel");
  // The second argument takes precedence over the list.
  expect(getBusinessAreaName(["004"], "002")).toBe("Restaurant");
  // Without any codes the result is an empty text, not undefined.
  expect(getBusinessAreaName(undefined)).toBe("");

  appStore.dispatch(LOGOUT());
  // Compares the whole slice, so the sign-out must clear more than the areas.
  expect(readState(ownerSlice.selectSlice)).toEqual(initialOwnerState);
});
