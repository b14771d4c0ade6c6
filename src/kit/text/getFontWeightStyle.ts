const BOLD_WEIGHTS = ["600", "700", "800", "900", "bold"];

/** The page loads its font in three weights only; every other weight is mapped to one of them. */
export function getFontWeightStyle(weight?: string | number): { fontWeight: 400 | 500 | 700 } {
  const name = String(weight);
  if (name === "500" || name === "medium") return { fontWeight: 500 };
  return { fontWeight: BOLD_WEIGHTS.includes(name) ? 700 : 400 };
}
