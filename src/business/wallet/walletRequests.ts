/** Requests to the wallet service. Each action has the name of its type. */

import type { OpaqueRecord } from "@/database/schema/columns";
import { appStore } from "@/foundation/state/appStore";
import { WalletService } from "@/services/api/WalletService";
import { defineRequest, sendingRequest } from "@/services/requests/defineRequest";
import { joinEqualRequests, sayIfUnconfirmed } from "@/services/requests/unlistedCreation";
import { updateWalletPoint } from "./walletSlice";

/**
 * The points are stored before the wallet is returned, so a caller that awaits the result already
 * finds the new balance through selectWalletPoint. If the fetch rejects, the dispatch is not
 * reached and the former balance stays.
 */
export const businessWalletDetail = sendingRequest("businessWalletDetail", async (request: { business_id: string }) => {
  const wallet = await WalletService.fetchBusinessWalletDetail(request);
  appStore.dispatch(updateWalletPoint({ businessId: request.business_id, point: wallet.point }));
  return wallet;
});

/**
 * Unlike businessWalletDetail, this writes no balance to the store itself. sayIfUnconfirmed
 * receives the promise of a call that has already begun, while joinEqualRequests wraps the
 * function and so can act before any call is made.
 */
export const businessWalletTopUpPoints = sendingRequest(
  "businessWalletTopUpPoints",
  joinEqualRequests((request: OpaqueRecord) => sayIfUnconfirmed(WalletService.businessTopUpPoints(request))),
);

/**
 * The method is handed over without its object, so it must not rely on "this".
 */
export const businessWalletTransactionList = sendingRequest(
  "businessWalletTransactionList",
  WalletService.fetchBusinessWalletHistoryList,
);

export const businessWalletPaymentMethods = defineRequest("businessWalletPaymentMethods", () =>
  WalletService.fetchWalletPaymentMethods(),
);
