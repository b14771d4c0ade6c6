import type { CurrencyCode } from "@/formats/currencies";
import { dateValue, type OptionalDate } from "@/formats/dates/dateValue";

export type { Voucher } from "@/services/api/business/records";

declare module "@/services/api/business/records" {
  interface Voucher {
    status?: VoucherStatus;
    voucher_type?: VoucherType.BUSINESS_VOUCHER | VoucherType.PRODUCT_VOUCHER;
    discount_code?: string;
    discount_type?: VoucherType.DISCOUNT_TYPE_FIXED | VoucherType.DISCOUNT_TYPE_PRESENT;
    discount_amount?: number;
    discount_percent?: number;
    currency?: CurrencyCode;
    minimum_order_value?: number;
    maximum_discount_amount?: number | null;
    /** Missing if the voucher has no end. */
    end_time?: string | null;
    /** The products to which a product voucher applies. */
    products?: unknown[];
    number_of_product?: number;
    is_saved?: boolean;
  }
}

/** A stamp card. */
export interface Stamp {
  id: string | number;
  status?: VoucherStatus;
  is_active?: boolean;
  start_date?: string | null;
  end_date?: string | null;
}

/** What a voucher applies to, and how it reduces the price. */
export enum VoucherType {
  BUSINESS_VOUCHER = "business_voucher",
  PRODUCT_VOUCHER = "product_voucher",
  DISCOUNT_TYPE_FIXED = "fixed",
  DISCOUNT_TYPE_PRESENT = "by_percent",
}

export enum VoucherStatus {
  ACTIVE = "active",
  PENDING = "pending",
  EXPIRED = "expired",
}

/** The owner's three voucher lists. */
export enum VoucherListStatus {
  pending = "pending",
  active = "active",
  expired = "expired",
}

export enum PendingActiveStatus {
  PENDING = "pending",
  ACTIVE = "active",
}

export enum VoucherScope {
  VoucherForBusiness = "VoucherForBusiness",
  VoucherForProduct = "VoucherForProduct",
}

export enum VoucherListFilter {
  MY = "MY",
  ALL = "ALL",
  USED = "USED",
  DISTRIBUTED = "DISTRIBUTED",
}

export enum VoucherInputKind {
  TIME = "TIME",
  CODE = "CODE",
}

export enum VoucherQuantityKind {
  MAXIMUM = "maximum",
  UNLIMITED = "unlimited",
}

export enum VoucherReceiveState {
  PENDING = "PENDING",
  RECEIVED = "RECEIVED",
  REJECTED = "REJECTED",
}

/** The designs for vouchers. */
export enum VoucherTemplate {
  DEFAULT = "DEFAULT",
  RESTAURANT_1 = "RESTAURANT_1",
  RESTAURANT_2 = "RESTAURANT_2",
  OTHER_1 = "OTHER_1",
  FESTIVAL_MID_AUTUMN_1 = "FESTIVAL_MID_AUTUMN_1",
  ANIMAL_CAT_1 = "ANIMAL_CAT_1",
  RESTAURANT_5 = "RESTAURANT_5",
  KARAOKE_1 = "KARAOKE_1",
  KARAOKE_2 = "KARAOKE_2",
  KARAOKE_3 = "KARAOKE_3",
  RESTAURANT_7 = "RESTAURANT_7",
  RESTAURANT_8 = "RESTAURANT_8",
}

/** Not for vouchers, whose types of discounts are in lower case. */
export enum DiscountType {
  TYPE_FIXED = "FIXED",
  TYPE_PERCENT = "BY_PERCENT",
}

export enum GiftKind {
  GIFT = "gift",
  VOUCHER = "voucher",
}

function weightOf({ is_active, status }: Omit<Stamp, "id">): number {
  if (!is_active && status !== VoucherStatus.EXPIRED) return 2;
  if (status === VoucherStatus.ACTIVE) return 4;
  return status === VoucherStatus.PENDING ? 3 : 1;
}

/** Sorts in place: running, pending, switched off, expired; then by start and end. */
export function sortVouchers<Entry extends Omit<Stamp, "id">>(list: Entry[]): Entry[] {
  const now = Date.now();
  // An unreadable date results in NaN, which counts as equal, so that the next key decides.
  const timeOf = (date: OptionalDate) => (date === undefined ? now : dateValue(date).valueOf());
  return list.sort(
    (first, second) =>
      weightOf(second) - weightOf(first) ||
      timeOf(first.start_date) - timeOf(second.start_date) ||
      timeOf(first.end_date) - timeOf(second.end_date) ||
      0,
  );
}
