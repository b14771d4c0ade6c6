/*
 * Writes fetched customer pages and customer type changes into the owner state, separately for
 * each business. A fetched page goes to the list that belongs to its screen, or to the booked
 * summary, which also carries the counters. A type change then touches the same four places: it
 * moves the summary's counters and rewrites the type on matching customers. Both reducers leave
 * the state alone without a business id.
 */
import { changeListOf, mergeRecordOf } from "@/business/lists/perBusiness";
import { putPage, sameId, withoutRepeats } from "@/business/lists/recordLists";
import type { BookedCustomerSummary, OwnerBusinessState as State } from "@/business/owner/OwnerBusinessState";
import { type BusinessCustomer, CustomerScreenType, CustomerType } from "@/business/vocabulary/customers";
import type { ForBusiness } from "./reducerPieces";

interface CustomerPage {
  screenType?: CustomerScreenType;
  pageNumber?: number;
  data: BookedCustomerSummary;
}

interface TypeChange {
  uid: string;
  old_customer_type?: CustomerType;
  new_customer_type?: CustomerType;
}

/** All other screens use `bookedCustomer`. */
const FIELD_BY_SCREEN = new Map<CustomerScreenType | undefined, "loyalCustomer" | "limitedCustomer" | "boomCustomer">([
  [CustomerScreenType.RANK, "loyalCustomer"],
  [CustomerScreenType.RESTRICTED, "limitedCustomer"],
  [CustomerScreenType.BOOM, "boomCustomer"],
]);

/**
 * Only loyal and restricted customers are counted, so other types change nothing, and a missing
 * summary is not created. With 5 loyal and 2 restricted, a change from loyal to restricted gives 4
 * and 3 after both calls.
 */
function adjustCustomerTypeCount(state: State, type: CustomerType | undefined, businessId: string, delta: number) {
  const summary = state.bookedCustomer[businessId];
  if (!summary) return;
  if (type === CustomerType.LOYAL) summary.loyal_customers = (summary.loyal_customers ?? 0) + delta;
  if (type === CustomerType.RESTRICTED) summary.restricted_customers = (summary.restricted_customers ?? 0) + delta;
}

function setCustomerTypeInList(list: BusinessCustomer[] | undefined, type: CustomerType | undefined, uid: string) {
  for (const customer of list ?? []) {
    if (sameId(customer.user?.id, uid)) customer.customer_type = type ?? CustomerType.NORMAL;
  }
}

export const customerReducers = {
  fetchBookedCustomerSuccess(state: State, { payload }: ForBusiness<CustomerPage>) {
    const { businessId, screenType, pageNumber, data } = payload;
    if (!businessId) return;
    const field = FIELD_BY_SCREEN.get(screenType);
    if (field) {
      changeListOf(state[field], businessId, (list) => putPage(list, data.customers, pageNumber === 1));
    } else if (pageNumber === 1) {
      // Page one replaces the whole summary, counters included. Later pages pass on only
      // `customers`, so they bring no new counters.
      state.bookedCustomer[businessId] = data;
    } else {
      const joined = putPage(state.bookedCustomer[businessId]?.customers, data.customers, false);
      mergeRecordOf(state.bookedCustomer, businessId, { customers: withoutRepeats(joined, ({ user }) => user?.id) });
    }
  },

  /** The same customer may be in all four lists. */
  setCustomerTypeSuccess(state: State, { payload }: ForBusiness<TypeChange>) {
    const { businessId, uid, old_customer_type, new_customer_type } = payload;
    if (!businessId || !uid) return;
    adjustCustomerTypeCount(state, old_customer_type, businessId, -1);
    adjustCustomerTypeCount(state, new_customer_type, businessId, 1);
    setCustomerTypeInList(state.bookedCustomer[businessId]?.customers, new_customer_type, uid);
    // The map's values double as the remaining lists to update, so a screen added there is covered
    // here too. These fields hold customers directly, without a summary around them.
    for (const field of FIELD_BY_SCREEN.values())
      setCustomerTypeInList(state[field][businessId], new_customer_type, uid);
  },
};
