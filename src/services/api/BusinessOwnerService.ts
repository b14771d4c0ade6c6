import { createApiClient } from "@/services/http/ApiClient";
import { ServiceName } from "@/services/http/addresses";

/** Where a link or a QR code leads. */
export interface LinkData {
  type?: string;
  data?: Record<string, string | undefined>;
}

const { forRecord } = createApiClient(ServiceName.BUSINESS);

export const BusinessOwnerService = {
  /** Code 415 for a QR code that is locked. */
  fetchQrcodeDetail: forRecord<{ qr_id: string }, LinkData>("owner/qr/detail"),
};
