const PLACEHOLDER = /%s([\d+]?)/g;

/**
 * Fills the placeholders of a text: "%s" takes the next value, "%s1" to "%s9" the value at that position, so that a
 * translation can change their order. A value that is not there yet leaves a gap, never the word "undefined".
 */
export function format(text: string, ...values: (string | number | null | undefined)[]): string {
  let next = 0;
  return text.replace(PLACEHOLDER, (_, position: string) => {
    const index = position === "" ? next++ : Number(position) - 1;
    return String(values[index] ?? "");
  });
}
