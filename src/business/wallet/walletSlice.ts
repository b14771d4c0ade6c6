/*
 * Keeps the wallet's part of the app's state and adds it to the root reducer when the module is
 * loaded. Points and currencies are stored by business id, while supported currencies and cards
 * are plain lists. The requests and other callers dispatch the exported actions, and readers go
 * through the exported selectors. Logout puts the whole part back to its initial value, so a new
 * field is covered as long as it is in that value.
 */
import { createSlice, type PayloadAction } from "@reduxjs/toolkit";
import type { PerBusiness } from "@/business/lists/perBusiness";
import { type Id, type ListEntry, removeEntry } from "@/business/lists/recordLists";
import type { Business } from "@/business/vocabulary/businesses";
import type { OpaqueRecord } from "@/database/schema/columns";
import type { CurrencyCode } from "@/formats/currencies";
import { rootReducer } from "@/foundation/state/appStore";
import { LOGOUT } from "@/services/session/actions";

export interface WalletState {
  /** The customer's points. */
  walletPoint: PerBusiness<number>;
  /** The currencies that the service supports. */
  currencyList: OpaqueRecord[];
  /** The currency of a business's menu. */
  currency: PerBusiness<CurrencyCode>;
  /** The customer's registered payment cards. */
  cardList: ListEntry[];
}

/**
 * Serves both as the starting state and as the state after logout. Reducers change a draft made by
 * Immer, so this object itself stays empty.
 */
const initialState: WalletState = { walletPoint: {}, currencyList: [], currency: {}, cardList: [] };

export const walletSlice = createSlice({
  name: "wallet",
  initialState,
  reducers: {
    // The check is on the id and not on the points, so a balance of 0 is stored like any other.
    updateWalletPoint(state, { payload }: PayloadAction<{ businessId?: string; point: number }>) {
      if (payload.businessId) state.walletPoint[payload.businessId] = payload.point;
    },
    // An empty or absent list is ignored and the former currencies stay.
    updateCurrencyList(state, { payload }: PayloadAction<{ currencyList?: OpaqueRecord[] }>) {
      if (payload.currencyList?.length) state.currencyList = payload.currencyList;
    },
    // Merges into the stored currencies: businesses that are not in the list keep theirs. A listed
    // business without a currency has its entry set to undefined, which clears an older value.
    updateBusinessCurrencyList(state, { payload }: PayloadAction<{ businessList?: Business[] }>) {
      for (const { id, currency } of payload.businessList ?? []) state.currency[id] = currency;
    },
    updateBusinessCurrency(state, { payload }: PayloadAction<{ businessId?: string; currency?: CurrencyCode }>) {
      if (payload.businessId) state.currency[payload.businessId] = payload.currency;
    },
    // The new list replaces the old one. In contrast to updateCurrencyList, an absent list empties
    // the cards here.
    updateClientCardList(state, { payload }: PayloadAction<{ cardList?: ListEntry[] }>) {
      state.cardList = payload.cardList ?? [];
    },
    // An id that no card has leaves the list with the same cards.
    deleteClientCard(state, { payload }: PayloadAction<{ cardId: Id }>) {
      state.cardList = removeEntry(state.cardList, payload.cardId);
    },
    // Adds at the end without looking for a card with the same id, so registering the same card
    // twice would list it twice.
    registerCardSuccess(state, { payload }: PayloadAction<{ card: ListEntry }>) {
      state.cardList.push(payload.card);
    },
  },
  // Returning a value replaces the whole wallet state instead of merging into it.
  extraReducers: (builder) => builder.addCase(LOGOUT, () => initialState),
  selectors: {
    selectWalletPoint: (state, businessId: string | undefined) => state.walletPoint[businessId ?? ""],
    // Gives undefined both for a business that was never stored and for one whose currency was
    // cleared.
    selectBusinessCurrency: (state, businessId: string | undefined) => state.currency[businessId ?? ""],
  },
}).injectInto(rootReducer);

export const { updateWalletPoint, updateBusinessCurrencyList, updateBusinessCurrency } = walletSlice.actions;
export const { selectWalletPoint, selectBusinessCurrency } = walletSlice.selectors;
