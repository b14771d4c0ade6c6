import { isNotNullOrEmpty } from "./emptiness";

function listDiff(before: unknown, after: unknown[]): unknown[] {
  if (!Array.isArray(before) || before.length !== after.length) return after.filter(isNotNullOrEmpty);
  return after.some((element, index) => isNotNullOrEmpty(deepDiff(before[index], element))) ? [...after] : [];
}

function recordDiff(before: unknown, after: object): object | undefined {
  const earlier = new Map(Object.entries(Object(before)));
  const changes = Object.entries(after)
    .map(([key, value]) => [key, earlier.has(key) ? deepDiff(earlier.get(key), value) : value])
    .filter(([, value]) => value !== undefined);
  return changes.length > 0 ? Object.fromEntries(changes) : undefined;
}

/**
 * Returns the part of `after` that differs from `before`, or nothing when they are alike. A changed list is returned
 * whole. A key that `after` lacks is no change, and neither is one falsy value in place of another.
 */
export function deepDiff(before: unknown, after: unknown): unknown {
  if (!before) return after || undefined;
  if (!after || typeof after !== "object") return before === after ? undefined : after;
  if (JSON.stringify(before) === JSON.stringify(after)) return undefined;
  if (after instanceof Date) return after;
  return Array.isArray(after) ? listDiff(before, after) : recordDiff(before, after);
}
