import { createStore } from "zustand/vanilla";
import { storeClearing } from "./storeClearing";

interface CardState {
  cardList: { allIds: string[]; byId: Record<string, Record<string, unknown>> };
  reset(): void;
}

/** The user's cards. Held in memory only, and emptied at sign-out. */
export const CardStore = createStore<CardState>((set, _get, store) => ({
  cardList: { allIds: [], byId: {} },
  reset: () => set(store.getInitialState(), true),
}));

export const getCardStore = CardStore.getState;

storeClearing.subscribe(() => getCardStore().reset());
