import { businessCurrencyPort } from "@/formats/currencies";
import { readState } from "@/foundation/state/appStore";
import type { Feature } from "@/services/Feature";
import { selectCurrencies, walletSlice } from "./wallet/walletSlice";

export const business: Feature = {
  slices: [walletSlice],
  install: () => businessCurrencyPort.fill((businessId) => readState(selectCurrencies)[businessId]),
};
