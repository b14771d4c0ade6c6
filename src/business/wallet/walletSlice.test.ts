/*
 * Checks the wallet reducers one by one with small states, then the reset at logout. The table
 * names a reducer and gives its cases, so a new reducer needs only a new key. The last test calls
 * the slice's reducer directly, because logout is an action of another module.
 */
import { testReducers, withIds } from "@tests/support/reducerCases";
import { expect, test } from "vitest";
import { LOGOUT } from "@/services/session/actions";
import { updateWalletPoint, walletSlice } from "./walletSlice";

const cards = { cardList: withIds("a", "b") };

// A case reads as the state before, the payload and the fields expected to change. An empty third
// part means that nothing changes, as when an empty currency list arrives while KRW is stored.
testReducers(walletSlice, {
  updateWalletPoint: [
    [{ walletPoint: { b: 5 } }, { businessId: "b", point: 0 }, { walletPoint: { b: 0 } }],
    [{}, { point: 3 }, {}],
  ],
  updateCurrencyList: [
    [{}, { currencyList: withIds("KRW") }, { currencyList: withIds("KRW") }],
    [{ currencyList: withIds("KRW") }, { currencyList: [] }, {}],
  ],
  updateBusinessCurrencyList: [
    [
      { currency: { c: "USD" } },
      { businessList: [{ id: "b", currency: "VND" }, { id: "c" }] },
      { currency: { b: "VND" } },
    ],
  ],
  updateBusinessCurrency: [[{}, { businessId: "b", currency: "USD" }, { currency: { b: "USD" } }]],
  updateClientCardList: [[cards, { cardList: withIds("c") }, { cardList: withIds("c") }]],
  deleteClientCard: [
    [cards, { cardId: "a" }, { cardList: withIds("b") }],
    [cards, { cardId: "x" }, {}],
  ],
  registerCardSuccess: [[cards, { card: { id: "c" } }, { cardList: withIds("a", "b", "c") }]],
});

// Reducing from undefined starts at the initial state, so the 9 points are the one difference that
// logout has to remove.
test("the next user finds nothing of the former one", () => {
  const state = walletSlice.reducer(undefined, updateWalletPoint({ businessId: "b", point: 9 }));
  expect(walletSlice.reducer(state, LOGOUT())).toEqual(walletSlice.getInitialState());
});
