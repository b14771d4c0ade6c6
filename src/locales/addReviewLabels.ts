import reviewLabels from "./reviewLabels.json";

const labels: Readonly<Record<string, string>> = reviewLabels;

/**
 * Makes a label for a key that is missing in the map. Its number is a hash of the key, so that it does not change when
 * other keys are added. It has six digits, more than the numbers in the map.
 */
function deriveLabel(key: string): string {
  const hash = [...key].reduce((sum, letter) => (sum * 131 + letter.charCodeAt(0)) % 899_981, 0);
  return `NE${100_000 + hash}`;
}

/** Makes the table of a development language: each text after its label, which is the same in all languages. */
export const addReviewLabels = (table: Readonly<Record<string, string>>): Record<string, string> =>
  Object.fromEntries(
    Object.entries(table).map(([key, text]) => {
      const label = labels[key] ?? deriveLabel(key);
      return [key, text ? `(${label}) ${text}` : `(${label})`];
    }),
  );
