/** Records by id. `allIds` is always the list of keys of `byId`. */
export interface Bucket<Item> {
  readonly byId: Readonly<Record<string, Item>>;
  readonly allIds: readonly string[];
}

export const EMPTY_BUCKET: Bucket<never> = { byId: {}, allIds: [] };

const toBucket = <Item>(byId: Record<string, Item>): Bucket<Item> => ({ byId, allIds: Object.keys(byId) });

/** Merges each item, field by field, into the one with the same id. */
export function mergeIntoBucket<Item extends { id: string }>(
  bucket: Bucket<Item>,
  items: readonly Item[],
): Bucket<Item> {
  const byId = { ...bucket.byId };
  for (const item of items) byId[item.id] = { ...byId[item.id], ...item };
  return toBucket(byId);
}

export const removeFromBucket = <Item>(bucket: Bucket<Item>, ids: readonly string[]): Bucket<Item> =>
  toBucket(Object.fromEntries(Object.entries(bucket.byId).filter(([id]) => !ids.includes(id))));

export interface ByGroup<Value> {
  readonly byGroupId: Readonly<Record<string, Value>>;
}

export const withGroup = <Value>({ byGroupId }: ByGroup<Value>, groupId: string, value: Value): ByGroup<Value> => ({
  byGroupId: { ...byGroupId, [groupId]: value },
});
