import { createApiClient } from "@/services/http/ApiClient";
import { ServiceName } from "@/services/http/addresses";

/** The customer's and the owner's operations are two faces of one service. */
export const businessApi = createApiClient(ServiceName.BUSINESS);

export interface PageRequest {
  /** Counted from 1. */
  page_number?: number;
  page_count?: number;
}

/** Where the customer is, for distances. */
export interface Position {
  latitude?: number;
  longitude?: number;
}
