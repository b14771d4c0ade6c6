import type { Product } from "@/services/api/business/records";

export type { Product };

declare module "@/services/api/business/records" {
  /** Something that can be booked, such as a table or a room. */
  interface Product {
    name?: string;
    type?: ProductType;
    code?: string | number;
    is_active?: boolean;
    business?: Business;
    /** Whether the signed-in user is a member of the business. */
    is_business_member?: boolean;
    is_favorite?: boolean;
  }
}

export interface RoomCategory {
  id: string;
  name?: string;
  /** The rooms. */
  products?: Product[];
}

export enum ProductType {
  ALLOW_BOOKING = "ALLOW_BOOKING",
  NOT_ALLOW_BOOKING = "NOT_ALLOW_BOOKING",
  INACTIVE = "INACTIVE",
  RENT_AND_STAY = "RENT_AND_STAY",
  RENT_ONLY = "RENT_ONLY",
  STAY_ONLY = "STAY_ONLY",
}

export enum StayUnit {
  ONE_NIGHT = "ONE_NIGHT",
  HOUR = "HOUR",
}

export enum ChargeUnit {
  HOUR = "HOUR",
  NIGHT = "NIGHT",
  BILL = "BILL",
}

export enum RentType {
  RENT_BY_DAY = "RENT_MANY_DAYS",
  RENT_BY_HOUR = "RENT_BY_HOUR",
}

export enum PriceAdjustmentType {
  FIX_DECREASE = "FIX_DECREASE",
  FIX_INCREASE = "FIX_INCREASE",
}

export enum ProductBadgeKind {
  NEW,
  CATEGORY,
}

export const PRODUCT_TYPE_ORDER: Record<ProductType, number> = {
  [ProductType.RENT_AND_STAY]: 1,
  [ProductType.RENT_ONLY]: 2,
  [ProductType.STAY_ONLY]: 3,
  [ProductType.ALLOW_BOOKING]: 4,
  [ProductType.NOT_ALLOW_BOOKING]: 5,
  [ProductType.INACTIVE]: 9999,
};

/** An unknown type is sorted like a missing one. */
const weightOf = ({ type }: Product) => (type && PRODUCT_TYPE_ORDER[type]) || PRODUCT_TYPE_ORDER.INACTIVE;

const isDecimal = (code: string) => /^-?\d+(\.\d+)?$/.test(code);

function compareCodes(first: string, second: string): number {
  return isDecimal(first) && isDecimal(second) ? Number(first) - Number(second) : first.localeCompare(second);
}

/** Sorts by type, then by code as numbers, so that table 9 comes before table 10. */
export const compareProducts = (first: Product, second: Product): number =>
  weightOf(first) - weightOf(second) || compareCodes(String(first.code ?? ""), String(second.code ?? ""));
