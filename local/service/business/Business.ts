import { Refusal } from "@local/service/http/Refusal";
import type { ServiceState } from "@local/service/ServiceState";

export interface MenuOption {
  id: string;
  name: string;
  price: number;
  currency: string;
  is_available: boolean;
}

export interface OptionGroup {
  id: string;
  name: string;
  is_required: boolean;
  is_limited: boolean;
  total_options: number;
  items: MenuOption[];
}

export interface MenuItem {
  id: string;
  name: string;
  price: number;
  currency: string;
  avatar: string;
  status: "AVAILABLE" | "NOT_AVAILABLE";
  remaining_quantity: number;
  is_proposal: boolean;
  can_take_away: boolean;
  options: OptionGroup[];
}

export interface MenuCategory {
  id: string;
  name: string;
  is_utility?: boolean;
  menu_items: MenuItem[];
}

/** A table or a room. */
export interface Product {
  id: string;
  name: string;
  type: string;
  /** The name of a room's category. */
  category?: string;
}

export interface Business {
  /** The fields that every answer about the business contains. */
  record: {
    id: string;
    name: string;
    avatar: string;
    business_areas: string[];
    currency: string;
    request_payment_method: "pay_first" | "pay_later";
    allow_at_store: boolean;
    allow_take_away: boolean;
    allow_shipping: boolean;
    franchise_brand_setting?: { theme_data: object };
  };
  menu: MenuCategory[];
  products: Product[];
  minimumDeposit: number;
  hours: { start_time: string; end_time: string }[];
  /** Sunday is 0. */
  dayOff?: number;
  vouchers: object[];
  /** Benefits and points are kept by user id. */
  benefits: Map<string, object[]>;
  points: Map<string, number>;
}

export function findBusiness(state: ServiceState, businessId: string): Business {
  const business = state.businesses.get(businessId);
  if (!business) throw new Refusal(404, "This business does not exist.");
  return business;
}

export function findProduct(business: Business, productId: string): Product {
  const product = business.products.find(({ id }) => id === productId);
  if (!product) throw new Refusal(404, "This table or room does not exist.");
  return product;
}

/** Returns no hours for the day off. `day` is midnight in UTC, as JavaScript parses a "YYYY-MM-DD". */
export const hoursOn = (business: Business, day: number): Business["hours"] =>
  new Date(day).getUTCDay() === business.dayOff ? [] : business.hours;
