import reviewLabels from "./reviewLabels.json";

const labels: Readonly<Record<string, string>> = reviewLabels;

/**
 * The label of a key that is newer than the map. Its number is a hash of the key, so no other key can move it, and
 * has six digits, so it is none of the map's.
 */
function deriveLabel(key: string): string {
  const hash = [...key].reduce((sum, letter) => (sum * 131 + letter.charCodeAt(0)) % 899_981, 0);
  return `NE${100_000 + hash}`;
}

/** Makes a development table: each text behind the label by which reviewers name its key, alike in every language. */
export const addReviewLabels = (table: Readonly<Record<string, string>>): Record<string, string> =>
  Object.fromEntries(
    Object.entries(table).map(([key, text]) => {
      const label = labels[key] ?? deriveLabel(key);
      return [key, text ? `(${label}) ${text}` : `(${label})`];
    }),
  );
