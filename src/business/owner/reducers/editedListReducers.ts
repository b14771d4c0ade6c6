/** Lists of records of which only the id is used. */
import type { PayloadAction } from "@reduxjs/toolkit";
import { changeListOf } from "@/business/lists/perBusiness";
import {
  type Id,
  type ListEntry,
  removeEntry,
  replaceEntry,
  upsertFirst,
  upsertLast,
} from "@/business/lists/recordLists";
import type { OwnerBusinessState as State } from "@/business/owner/OwnerBusinessState";
import type { ForBusiness } from "./reducerPieces";

/**
 * Each name must be a state field that holds lists by business id, because saveIn and deleteFrom
 * index the state with it and pass the result to changeListOf.
 */
type EditedField =
  "roles" | "benefits" | "facilities" | "festivals" | "customerRanks" | "franchiseList" | "goodsMallList";

interface Edit {
  dataList?: ListEntry[];
  /** Whether `dataList` replaces the whole list. */
  isOverriding?: boolean;
}

/**
 * Without overriding, the given records are applied one after the other: [b, c] on list [a]
 * becomes upsertLast(upsertLast([a], b), c). If nothing is given, the list comes back as it was,
 * but with `isOverriding` it becomes empty. Since reduce also passes the index and the array,
 * upsertLast must not gain a third parameter with another meaning.
 */
function applyEdit(list: ListEntry[], { dataList, isOverriding }: Edit): ListEntry[] {
  const given = dataList ?? [];
  return isOverriding ? given : given.reduce(upsertLast, list);
}

/**
 * Builds a reducer for one field. The field is fixed when the reducer table is created, while the
 * business and the records come from each action.
 */
const saveIn =
  (field: EditedField) =>
  (state: State, { payload }: ForBusiness<Edit>) =>
    changeListOf(state[field], payload.businessId, (list) => applyEdit(list, payload));

/**
 * Counterpart of saveIn for deletions, where the payload names a single record by its id.
 */
const deleteFrom =
  (field: EditedField) =>
  (state: State, { payload }: ForBusiness<{ id?: Id }>) =>
    changeListOf(state[field], payload.businessId, (list) => removeEntry(list, payload.id));

/** For operations whose payload contains the fetched, saved or deleted records as `data`. */
const withData =
  <Data>(
    field: "rewards" | "priceAdjustmentList" | "printers",
    change: (list: ListEntry[], data: Data) => ListEntry[],
  ) =>
  (state: State, { payload }: ForBusiness<{ data: Data }>) =>
    changeListOf(state[field], payload.businessId, (list) => change(list, payload.data));

/**
 * Ignores the stored list, so a fetch without data empties it instead of keeping old records.
 */
const replaceAll = (_list: ListEntry[], fetched: ListEntry[] | undefined) => fetched ?? [];

export const editedListReducers = {
  createOrUpdateRoleSuccess: saveIn("roles"),
  deleteRoleSuccess: deleteFrom("roles"),
  createOrUpdateBenefitSuccess: saveIn("benefits"),
  deleteBenefitSuccess: deleteFrom("benefits"),
  createOrUpdateFacilitySuccess: saveIn("facilities"),
  deleteFacilitySuccess: deleteFrom("facilities"),
  createOrUpdateFestivalSuccess: saveIn("festivals"),
  deleteFestivalSuccess: deleteFrom("festivals"),
  createOrUpdateCustomerRankSuccess: saveIn("customerRanks"),
  createOrUpdateFranchiseSuccess: saveIn("franchiseList"),
  deleteFranchiseSuccess: deleteFrom("franchiseList"),
  createOrUpdateGoodsMallBannerSuccess: saveIn("goodsMallList"),
  deleteGoodsMallSuccess: deleteFrom("goodsMallList"),

  // Tablet announcements form one list that is not divided by business. That is why applyEdit is
  // used directly here, and not through saveIn.
  updateTabletAnnounceSuccess(state: State, { payload }: PayloadAction<Edit>) {
    state.tabletAnnounce = applyEdit(state.tabletAnnounce, payload);
  },
  deleteTabletAnnounceSuccess(state: State, { payload }: ForBusiness<{ id?: Id }>) {
    // The business id is only a condition here. It does not select a list, because there is just
    // one.
    if (payload.businessId) state.tabletAnnounce = removeEntry(state.tabletAnnounce, payload.id);
  },

  fetchRewardsSuccess: withData("rewards", replaceAll),
  addRewardSuccess: withData<ListEntry>("rewards", upsertFirst),
  updateRewardSuccess: withData<ListEntry>("rewards", replaceEntry),
  deleteRewardSuccess: withData<Id>("rewards", removeEntry),
  fetchPriceAdjustmentSuccess: withData("priceAdjustmentList", replaceAll),
  addPriceAdjustmentSuccess: withData<ListEntry>("priceAdjustmentList", upsertFirst),
  updatePriceAdjustmentSuccess: withData<ListEntry>("priceAdjustmentList", replaceEntry),
  deletePriceAdjustmentSuccess: withData<Id>("priceAdjustmentList", removeEntry),
  fetchPrintersSuccess: withData("printers", replaceAll),
  addPrinterSuccess: withData<ListEntry>("printers", upsertLast),
  updatePrinterSuccess: withData<ListEntry>("printers", replaceEntry),
  deletePrinterSuccess: withData<Id>("printers", removeEntry),
  /** Does nothing, because print settings are not stored. */
  updatePrintSettingSuccess(_state: State, _action: PayloadAction<unknown>) {},
};
