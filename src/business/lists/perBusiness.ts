export type PerBusiness<Value> = Partial<Record<string, Value>>;

/**
 * For reducers. Does nothing without a business id. A missing list is passed to `change` as an empty one, and is only
 * stored if that returns another list.
 */
export function changeListOf<Entry>(
  lists: PerBusiness<Entry[]>,
  businessId: string | undefined,
  change: (list: Entry[]) => Entry[],
): void {
  if (!businessId) return;
  const list = lists[businessId] ?? [];
  const changed = change(list);
  if (changed !== list) lists[businessId] = changed;
}

/** For reducers. Merges the fields into the business's record, or creates it. */
export function mergeRecordOf<Fields extends object>(
  records: PerBusiness<Fields>,
  businessId: string | undefined,
  fields: Fields,
): void {
  if (businessId) records[businessId] = { ...records[businessId], ...fields };
}
