import { createSlice } from "@reduxjs/toolkit";
import type { CurrencyCode } from "@/formats/currencies";
import { LOGOUT } from "@/services/session/actions";

interface WalletState {
  /** By business id: the currency in which it prices its menu. */
  currency: Record<string, CurrencyCode>;
}

const initialState: WalletState = { currency: {} };

export const walletSlice = createSlice({
  name: "wallet",
  initialState,
  reducers: {},
  extraReducers: (builder) => builder.addCase(LOGOUT, () => initialState),
  selectors: { selectCurrencies: (state) => state.currency },
});

export const { selectCurrencies } = walletSlice.selectors;
