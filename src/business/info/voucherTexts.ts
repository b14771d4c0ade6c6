/*
 * Turns a voucher into the short texts shown for it: its discount, the condition for using it, and
 * whether it is about to end. The translator and the current time come from the caller.
 */
import { type Voucher, VoucherType } from "@/business/vocabulary/vouchers";
import { formatMoney } from "@/formats/currencies";
import { toMillis } from "@/formats/dates/dateValue";
import { formatNumber } from "@/formats/numbers";
import { format } from "@/foundation/format";
import type { Translate } from "@/locales/translator";

const DAY = 24 * 3_600_000;

/** Returns the percentage without "%". In some vouchers, it is in `discount_amount`. */
export const formatDiscountPercent = (voucher: Voucher | undefined): string =>
  voucher ? formatNumber(voucher.discount_amount || voucher.discount_percent) : "";

export function formatDiscount(voucher: Voucher | undefined): string {
  if (!voucher) return "";
  // Any type other than the fixed one is shown as a percentage, so a voucher with a
  // `discount_percent` of 10 and no amount gives "10%".
  return voucher.discount_type === VoucherType.DISCOUNT_TYPE_FIXED
    ? formatMoney(voucher.discount_amount, voucher.currency)
    : `${formatDiscountPercent(voucher)}%`;
}

export function formatCondition(t: Translate, voucher: Voucher): string {
  const { discount_type, minimum_order_value, maximum_discount_amount, currency } = voucher;
  const minimum = formatMoney(minimum_order_value, currency);
  // A missing or zero maximum counts as no limit, so the text then names only the minimum.
  return discount_type === VoucherType.DISCOUNT_TYPE_PRESENT && maximum_discount_amount
    ? format(t("title_voucher_discount_min_max"), minimum, formatMoney(maximum_discount_amount, currency))
    : format(t("title_voucher_discount_min_value"), minimum);
}

/** Returns nothing if at least a day is left. */
export function getExpiry(endTime: Voucher["end_time"], now: number): "ended" | "ending" | undefined {
  // With 23 hours left the result is "ending", and so it is at exactly 0; at exactly 24 hours
  // there is no result.
  if (!endTime) return undefined;
  const left = toMillis(endTime) - now;
  if (left < 0) return "ended";
  return left < DAY ? "ending" : undefined;
}
