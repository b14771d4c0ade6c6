export type PerBusiness<Value> = Partial<Record<string, Value>>;

/**
 * For reducers. Without a business id nothing changes. A list that is not stored counts as empty, and stays unstored
 * when `change` hands it back.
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

/** For reducers. Writes the fields over those of the business's record, or begins it with them. */
export function mergeRecordOf<Fields extends object>(
  records: PerBusiness<Fields>,
  businessId: string | undefined,
  fields: Fields,
): void {
  if (businessId) records[businessId] = { ...records[businessId], ...fields };
}
