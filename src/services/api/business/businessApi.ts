import { createApiClient } from "@/services/http/ApiClient";
import { ServiceName } from "@/services/http/addresses";

/** One client for the operations of customers and of owners, which belong to the same back-end service. */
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
