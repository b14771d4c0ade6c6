import { createPort } from "@/foundation/createPort";
import { formatNumber } from "./numbers";

export enum CurrencyCode {
  VND = "VND",
  KRW = "KRW",
  USD = "USD",
  AUD = "AUD",
  JPY = "JPY",
  CNY = "CNY",
}

export enum CurrencySymbol {
  KRW = "₩",
  VND = "đ",
  USA = "$",
  AUD = "A$",
  JPY = "¥",
  // biome-ignore lint/suspicious/noDuplicateEnumValues: yen and yuan share their sign
  CNY = "¥",
}

/** Currencies with two decimals; all others have none. */
export const DECIMAL_CURRENCIES: readonly CurrencyCode[] = [CurrencyCode.USD, CurrencyCode.AUD];

const SYMBOLS = new Map<string | null | undefined, CurrencySymbol>([
  [CurrencyCode.VND, CurrencySymbol.VND],
  [CurrencyCode.USD, CurrencySymbol.USA],
  [CurrencyCode.AUD, CurrencySymbol.AUD],
  [CurrencyCode.JPY, CurrencySymbol.JPY],
  [CurrencyCode.CNY, CurrencySymbol.CNY],
]);

/** Returns the currency of a business, if it is known. */
export const businessCurrencyPort = createPort<(businessId: string) => CurrencyCode | undefined>(() => undefined);

export const getBusinessCurrency = (businessId: string | null | undefined): CurrencyCode =>
  (businessId && businessCurrencyPort.current(businessId)) || CurrencyCode.KRW;

export const getCurrencySymbol = (currency?: string | null): CurrencySymbol =>
  SYMBOLS.get(currency) ?? CurrencySymbol.KRW;

export const withCurrencySymbol = (amount: string, currency?: string | null): string =>
  `${getCurrencySymbol(currency)} ${amount}`;

/** `prefix`, such as "+ ", is left out for a negative amount. */
export function formatMoney(amount: number | null | undefined, currency?: string | null, prefix = ""): string {
  const value = amount ?? 0;
  return (value < 0 ? "- " : prefix) + withCurrencySymbol(formatNumber(Math.abs(value)), currency);
}
