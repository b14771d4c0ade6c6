/** The rules of a field that regroups digits while they are typed. */
import { getOriginNumberValue, type TypedNumber } from "@/formats/typedNumber";

/** Arabic keyboards and the input methods of East Asia write digits of their own. */
export const toPlainDigits = (text: string): string =>
  text.replace(/[٠-٩۰-۹０-９]/g, (digit) => String(digit.charCodeAt(0) % 16));

export const digitsOf = (text: string): string => toPlainDigits(text).replace(/\D/g, "");

/** A typed point and typed decimal zeros stay in the field: without them "1.05" would come out as 15. */
export function readTypedAmount(typed: string, decimalScale: number, max: number): TypedNumber {
  const read = (text: string) => getOriginNumberValue(text, "0", decimalScale, true, max);
  const [whole = "", fraction] = typed.split(".");
  if (fraction === undefined || decimalScale === 0 || Number(digitsOf(whole)) > max) return read(whole);
  const decimals = digitsOf(fraction).slice(0, decimalScale);
  if (Number(`${digitsOf(whole)}.${decimals}0`) > max) return read(String(max));
  return { ...read(`${whole}.${decimals}`), display: `${read(whole).display}.${decimals}` };
}

const pointOf = (text: string) => (text.includes(".") ? text.indexOf(".") : text.length);

/** Returns the caret's position in `shown`: as many digits before the decimal point, or the end, as in `typed`. */
export function carryCaret(typed: string, caret: number, shown: string): number {
  const typedPoint = shown.includes(".") ? pointOf(typed) : typed.length;
  let place = pointOf(shown);
  if (caret > typedPoint) return Math.min(place + 1 + digitsOf(typed.slice(typedPoint, caret)).length, shown.length);

  let digitsAfter = digitsOf(typed.slice(caret, typedPoint)).length;
  for (; place > 0; place--) {
    if (digitsOf(shown.charAt(place - 1)) && digitsAfter-- === 0) break;
  }
  return place;
}
