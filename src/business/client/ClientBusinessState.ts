/*
 * Describes the customer's part of the app state and its starting value. `clientSlice` begins with
 * that value and returns to it on login and logout, so a field added to the type also needs an
 * entry in the initial object. Businesses and themes are kept by business id, most other data in
 * lists.
 */
import type { PerBusiness } from "@/business/lists/perBusiness";
import type { Booking } from "@/business/vocabulary/bookings";
import type { Business, QueueEntry } from "@/business/vocabulary/businesses";
import type { Product } from "@/business/vocabulary/products";
import type { Voucher } from "@/business/vocabulary/vouchers";
import type { OpaqueRecord } from "@/database/schema/columns";
import type { BusinessTheme } from "@/kit/theme/useBusinessTheme";

export interface BusinessVote {
  /** The businesses to choose from. */
  business?: Business[];
  /**
   * Set together with `can_vote` and `is_voted` by `updateBusinessVote`.
   */
  voted_business_id?: string;
  can_vote?: boolean;
  is_voted?: boolean;
}

/** The customer's data from the business service. */
export interface ClientBusinessState {
  /** Whether the home screen is loading. */
  isLoading: boolean;
  errorMessage: string;
  business: PerBusiness<Business>;
  /** Newest first. */
  recentSearchList: string[];
  homeData: OpaqueRecord;
  favouriteBusinessList: Business[];
  /**
   * Independent of the product list below: `syncFavorite` changes only these ids, so an id may be
   * present whose product has not been loaded.
   */
  favoriteProductIdList: string[];
  favoriteProductList: Product[];
  clientBookings: Booking[];
  savedVoucherIdList: string[];
  suggestionProducts: Product[];
  /**
   * An entry that the customer has left stays, reduced to its business and queue data.
   */
  queues: QueueEntry[];
  /** The colours of a business's franchise brand. */
  customThemes: PerBusiness<BusinessTheme>;
  franchiseFollowing: OpaqueRecord[];
  franchiseIdSelected: string;
  businessVoteList: BusinessVote[];
  walletVoucherList: Voucher[];
}

export const initialClientState: ClientBusinessState = {
  isLoading: false,
  errorMessage: "",
  business: {},
  recentSearchList: [],
  homeData: {},
  favouriteBusinessList: [],
  favoriteProductIdList: [],
  favoriteProductList: [],
  clientBookings: [],
  savedVoucherIdList: [],
  suggestionProducts: [],
  queues: [],
  customThemes: {},
  franchiseFollowing: [],
  franchiseIdSelected: "",
  businessVoteList: [],
  walletVoucherList: [],
};
