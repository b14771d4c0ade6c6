import reviewLabels from "./reviewLabels.json";

const labels: Readonly<Record<string, string>> = reviewLabels;

/** Keys that are newer than the map share one series. */
const LATE_SERIES = "NE";

/**
 * Makes a development table: each text behind the label by which reviewers name its key, alike in every language.
 * A key that the map lacks is numbered behind the mapped ones; enter it in the map to keep its number for good.
 */
export function addReviewLabels(table: Readonly<Record<string, string>>): Record<string, string> {
  const lateLabels = Object.values(labels).filter((label) => label.startsWith(LATE_SERIES));
  let lateNumber = Math.max(0, ...lateLabels.map((label) => Number(label.slice(LATE_SERIES.length))));
  return Object.fromEntries(
    Object.entries(table).map(([key, text]) => {
      const label = labels[key] ?? LATE_SERIES + String(++lateNumber).padStart(2, "0");
      return [key, text ? `(${label}) ${text}` : `(${label})`];
    }),
  );
}
