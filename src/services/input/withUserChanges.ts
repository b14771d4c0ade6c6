import { isDeepEqual } from "@/database/observation/isDeepEqual";

/** Returns what identifies an entry of a list, even if other fields change. */
function keyOf(entry: unknown): unknown {
  if (typeof entry !== "object" || entry === null) return entry;
  const { id, url, user }: { id?: unknown; url?: unknown; user?: { id?: unknown } } = entry;
  // A person's entry gets an id of its own when it is saved, so the person comes first.
  return user?.id ?? id ?? url ?? JSON.stringify(entry);
}

const byKey = (list: readonly unknown[]) => new Map(list.map((entry) => [keyOf(entry), entry]));

/** A three-way merge: the user's list and order, with the entries that others have added, removed and changed. */
function mergeLists(opened: readonly unknown[], entered: readonly unknown[], current: readonly unknown[]): unknown[] {
  const [before, now, own] = [byKey(opened), byKey(current), byKey(entered)];
  const kept = entered.flatMap((entry) => {
    const key = keyOf(entry);
    const isUntouched = before.has(key) && isDeepEqual(before.get(key), entry);
    if (!isUntouched) return [entry];
    return now.has(key) ? [now.get(key)] : [];
  });
  return [...kept, ...current.filter((entry) => !before.has(keyOf(entry)) && !own.has(keyOf(entry)))];
}

function mergeValues(opened: unknown, entered: unknown, current: unknown): unknown {
  if (isDeepEqual(opened, entered)) return current;
  if (isDeepEqual(opened, current)) return entered;
  const areLists = [opened, entered, current].every(Array.isArray);
  return areLists ? mergeLists(opened as unknown[], entered as unknown[], current as unknown[]) : entered;
}

/**
 * Returns what a form should save: the user's values for the fields that they have changed, and the present values for
 * all others, which another device may have changed meanwhile. `groups` lists fields that belong together, such as the
 * start and the end of a period: if the user has changed one of them, all of them are the user's.
 */
export function withUserChanges<Form extends object>(
  opened: Form,
  entered: Form,
  current: Form,
  groups: readonly (readonly (keyof Form)[])[] = [],
): Form {
  const names = new Set([...Object.keys(current), ...Object.keys(entered)] as (keyof Form)[]);
  const merged = { ...current };
  for (const name of names) merged[name] = mergeValues(opened[name], entered[name], current[name]) as Form[typeof name];
  for (const group of groups) {
    if (group.every((name) => isDeepEqual(opened[name], entered[name]))) continue;
    for (const name of group) merged[name] = entered[name];
  }
  return merged;
}
