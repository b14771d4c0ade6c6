import { isNullOrEmpty } from "@/foundation/emptiness";
import { formatNumber } from "./numbers";

/** The separators for typed amounts, for all currencies and interface languages. */
export const NUMBER_SEPARATORS = { decimalSeparator: ".", thousandSeparator: "," } as const;

export interface TypedNumber {
  /** The typed or given text. */
  origin: string;
  /** The text that the field shows. */
  display: string;
  /** The number as a text without grouping. */
  floatValue: string;
}

const digitsOf = (text: string) => text.replace(/\D/g, "");

function readNumber([whole = "", fraction = ""]: string[], decimalScale: number, max = Infinity): number {
  const integer = digitsOf(whole);
  return Number(integer) > max ? max : Number(`0${integer}.${digitsOf(fraction.slice(0, decimalScale))}`);
}

/** Parses an amount while it is being typed. Signs are removed, and surplus decimals are cut instead of rounded. */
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
  // A decimal separator at the end is kept in the field, because otherwise no decimals could be typed after it.
  const showsAsGiven = pieces.at(-1) === "" ? pieces.length === 2 && decimalScale > 0 : !isFromInput;
  return { origin, display: showsAsGiven ? origin : formatNumber(number, "en"), floatValue: String(number) };
}
