import type { Figure } from "./Measurement";

/**
 * Prints the figure, and returns whether it is within its limit. Times never fail, because they depend on the machine.
 */
export function reportFigure(name: string, figure: Figure): boolean {
  const { value, limit } = typeof figure === "number" ? { value: figure, limit: undefined } : figure;
  const printed = Number(value.toFixed(2));
  if (limit === undefined) {
    console.log(name, printed);
    return true;
  }
  const isMet = name.endsWith(".ms") || printed <= limit;
  console.log(`${name} ${printed} (at most ${limit})${isMet ? "" : " MISSED"}`);
  return isMet;
}
