/** Compares the values that rows can contain: JSON values and dates. */
export function isDeepEqual(one: unknown, other: unknown): boolean {
  if (one === other) return true;
  if (typeof one !== "object" || typeof other !== "object" || !one || !other) return false;
  if (one instanceof Date || other instanceof Date) return Number(one) === Number(other);
  // An empty array and an empty object both have no entries, so without this check they would
  // count as equal.
  if (Array.isArray(one) !== Array.isArray(other)) return false;

  const fields = Object.entries(one);
  // Without the count, {a: 1} would equal {a: 1, b: 2}.
  return (
    fields.length === Object.keys(other).length &&
    fields.every(([name, value]) => isDeepEqual(value, Reflect.get(other, name)))
  );
}
