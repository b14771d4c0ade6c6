/*
 * Sets up `MyTextInput` for amounts of money. The caller's properties are spread last, so they
 * override the presets, including the ₩ prefix.
 */
import { type CurrencyCode, DECIMAL_CURRENCIES } from "@/formats/currencies";
import { MyTextInput, type MyTextInputProperties } from "./MyTextInput";

/**
 * A non-zero `decimalScale` wins. Otherwise a currency listed in `DECIMAL_CURRENCIES` gets 2
 * decimals, and other currencies, or none, get 0.
 */
export function MyCurrencyInput({
  currency,
  decimalScale,
  ...field
}: MyTextInputProperties & { currency?: CurrencyCode }) {
  return (
    <MyTextInput
      prefix="₩"
      placeholder="0"
      inputMode="decimal"
      onlyNumber
      isFormatNumber
      isNonMarginTop
      isShowClearAll={false}
      decimalScale={decimalScale || (currency && DECIMAL_CURRENCIES.includes(currency) ? 2 : 0)}
      {...field}
    />
  );
}
