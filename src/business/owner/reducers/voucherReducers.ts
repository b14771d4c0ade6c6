/** Stamp cards, and vouchers in one list per status. */
import { changeListOf } from "@/business/lists/perBusiness";
import { findById, type Id, putPage, removeEntry, upsertFirst, upsertLast } from "@/business/lists/recordLists";
import type { OwnerBusinessState as State } from "@/business/owner/OwnerBusinessState";
import { type Stamp, sortVouchers, type Voucher, VoucherListStatus, VoucherType } from "@/business/vocabulary/vouchers";
import type { ForBusiness, ForBusinessId } from "./reducerPieces";

type VoucherField = "voucherList" | "voucherListActive" | "voucherListExpired";

/**
 * The keys may be undefined, so a voucher without a status can be looked up too and simply finds
 * no field.
 */
const FIELD_BY_STATUS = new Map<string | undefined, VoucherField>([
  [VoucherListStatus.pending, "voucherList"],
  [VoucherListStatus.active, "voucherListActive"],
  [VoucherListStatus.expired, "voucherListExpired"],
]);
/**
 * Keeps the order of the map, in which `saveVoucher` searches the lists.
 */
const FIELDS = [...FIELD_BY_STATUS.values()];

const voucherPages =
  (field: VoucherField) =>
  (state: State, { payload }: ForBusiness<{ response?: Voucher[]; needClear?: boolean }>) =>
    changeListOf(state[field], payload.businessId, (list) => putPage(list, payload.response, payload.needClear));

function withProductCount(voucher: Voucher): Voucher {
  // This is false, undefined or a number. Three products give a `number_of_product` of 3; with 0
  // or no products, the voucher keeps the count it came with.
  const count = voucher.voucher_type === VoucherType.PRODUCT_VOUCHER && voucher.products?.length;
  return count ? { ...voucher, number_of_product: count } : voucher;
}

/** Moves the voucher to the list of its status. With an unknown status, it stays in its list. */
function saveVoucher(state: State, { payload: { businessId, response } }: ForBusiness<{ response: Voucher }>) {
  // The holder has to be found before the loop below, which removes the voucher from the other
  // lists.
  const holder = FIELDS.find((field) => findById(state[field][businessId ?? ""], response.id));
  // A voucher in `voucherListActive` that is saved with an unknown status stays there. If no list
  // holds it yet, it goes to `voucherList`.
  const target = FIELD_BY_STATUS.get(response.status) ?? holder ?? "voucherList";
  for (const field of FIELDS) {
    // Visiting all three lists leaves the voucher in the target only, even if another list held it
    // before.
    changeListOf(state[field], businessId, (list) =>
      field === target ? upsertFirst(list, withProductCount(response)) : removeEntry(list, response.id),
    );
  }
}

export const voucherReducers = {
  updateVoucherPendingListSuccess: voucherPages("voucherList"),
  updateVoucherListActiveSuccess: voucherPages("voucherListActive"),
  updateVoucherListExpiredSuccess: voucherPages("voucherListExpired"),
  createVoucherSuccess: saveVoucher,
  updateVoucherSuccess: saveVoucher,
  deleteVoucherListSuccess(state: State, { payload }: ForBusiness<{ voucher_id: Id; status?: VoucherListStatus }>) {
    // A missing or unknown status selects the expired list; the other two are not searched.
    const field = FIELD_BY_STATUS.get(payload.status) ?? "voucherListExpired";
    changeListOf(state[field], payload.businessId, (list) => removeEntry(list, payload.voucher_id));
  },

  fetchAdminStampListSuccess(state: State, { payload }: ForBusinessId<{ response?: Stamp[]; isNeedClear?: boolean }>) {
    const { business_id, response, isNeedClear } = payload;
    // Sorting follows the merge, so the order is right across pages and not only within the new
    // one.
    changeListOf(state.stampList, business_id, (stamps) => sortVouchers(putPage(stamps, response, isNeedClear)));
  },
  adminAddOrUpdateStampSuccess(state: State, { payload }: ForBusinessId<{ response: Stamp }>) {
    // `upsertLast` only makes sure that the stamp is in the list once; its final place comes from
    // the sorting.
    changeListOf(state.stampList, payload.business_id, (stamps) => sortVouchers(upsertLast(stamps, payload.response)));
  },
  adminDeleteStampSuccess(state: State, { payload }: ForBusinessId<{ stamp_id: Id }>) {
    changeListOf(state.stampList, payload.business_id, (stamps) => removeEntry(stamps, payload.stamp_id));
  },
};
