/** Which entries of an action sheet are ticked. */

/** The `id` of the entry "all". */
export const ALL_ENTRY_ID = -1;

interface Entry {
  id: number | string;
}

export const holdsAll = (selection: readonly Entry[]): boolean => selection.some(({ id }) => id === ALL_ENTRY_ID);

/** `restoresAll`: ticking the last missing entry ticks "all" too. */
export function toggleEntry<Item extends Entry>(
  selection: readonly Item[],
  entry: Item,
  entries: readonly Item[],
  restoresAll: boolean,
): readonly Item[] {
  if (entry.id === ALL_ENTRY_ID) return holdsAll(selection) ? [] : entries;
  if (selection.some(({ id }) => id === entry.id)) {
    return selection.filter(({ id }) => id !== entry.id && id !== ALL_ENTRY_ID);
  }
  return restoresAll && selection.length + 1 === entries.length - 1 ? entries : [...selection, entry];
}
