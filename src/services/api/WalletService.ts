/*
 * Sends the wallet requests for points, top-ups, history and payment methods; only the answer with
 * the points has a declared type.
 */
import type { OpaqueRecord } from "@/database/schema/columns";
import { createApiClient } from "@/services/http/ApiClient";
import { ServiceName } from "@/services/http/addresses";

export interface WalletDetail {
  /**
   * Also passed to `forRecord` as a key, so a rename must change both places.
   */
  point: number;
}

const { forOptional, forRecord } = createApiClient(ServiceName.WALLET);

export const WalletService = {
  fetchBusinessWalletDetail: forRecord<{ business_id: string }, WalletDetail>("wallet/detail", "point"),
  businessTopUpPoints: forOptional<OpaqueRecord, unknown>("wallet/business-deposit"),
  fetchBusinessWalletHistoryList: forOptional<OpaqueRecord, unknown>("history/list"),
  fetchWalletPaymentMethods: forOptional<void, unknown>("payment/methods"),
};
