import { isNullOrEmpty } from "@/foundation/emptiness";
import { formatNumber } from "./numbers";

/** Amounts are typed with these two, whatever the currency and the interface language. */
export const NUMBER_SEPARATORS = { decimalSeparator: ".", thousandSeparator: "," } as const;

export interface TypedNumber {
  /** As it was typed or given. */
  origin: string;
  /** What the field shows. */
  display: string;
  /** The number as plain text, without grouping. */
  floatValue: string;
}

const digitsOf = (text: string) => text.replace(/\D/g, "");

function readNumber([whole = "", fraction = ""]: string[], decimalScale: number, max = Infinity): number {
  const integer = digitsOf(whole);
  return Number(integer) > max ? max : Number(`0${integer}.${digitsOf(fraction.slice(0, decimalScale))}`);
}

/** Reads an amount while it is being typed. Signs are dropped and surplus decimals are cut, not rounded. */
export function getOriginNumberValue(
  value: string | number | null | undefined,
  defaultValue: string | number = "0",
  decimalScale = 2,
  isFromInput = false,
  max?: number,
): TypedNumber {
  if (isNullOrEmpty(value)) {
    const text = String(defaultValue);
    return { origin: text, display: text, floatValue: text };
  }
  const origin = String(value);
  const pieces = origin.split(NUMBER_SEPARATORS.decimalSeparator);
  const number = readNumber(pieces, decimalScale, max);
  // A first separator at the end must stay in the field, or no decimal could ever follow it.
  const showsAsGiven = pieces.at(-1) === "" ? pieces.length === 2 && decimalScale > 0 : !isFromInput;
  return { origin, display: showsAsGiven ? origin : formatNumber(number, "en"), floatValue: String(number) };
}
