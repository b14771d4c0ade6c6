/** Keeps one item per value of the field: the last one, at the position of the first. */
export const uniqueByKey = <Item>(items: readonly Item[], field: keyof Item): Item[] => [
  ...new Map(items.map((item) => [item[field], item])).values(),
];

/** A negative index counts from the end; one beyond the end appends. */
export const insertAt = <Item>(items: readonly Item[], index: number, item: Item): Item[] =>
  items.toSpliced(index, 0, item);

export function groupByKey<Item>(items: readonly Item[], field: keyof Item): Partial<Record<string, Item[]>> {
  const groups: Partial<Record<string, Item[]>> = Object.create(null);
  for (const item of items) {
    const name = String(item[field]);
    groups[name] ??= [];
    groups[name].push(item);
  }
  return groups;
}

export const inPortions = <Item>(items: readonly Item[], size: number): Item[][] =>
  Array.from({ length: Math.ceil(items.length / size) }, (_, index) => items.slice(index * size, (index + 1) * size));
