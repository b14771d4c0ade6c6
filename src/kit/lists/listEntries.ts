export interface ListSection<Row> {
  title: string;
  data: readonly Row[];
}

export type KeyExtractor<Row> = (row: Row, index: number) => string | number;

/** One line of a list. `index` counts within the section. */
export type ListEntry<Row> =
  { kind: "header"; key: string; section: ListSection<Row> } | { kind: "row"; key: string; item: Row; index: number };

const idOrIndex = (row: unknown, index: number) =>
  (typeof row === "object" && row !== null && "id" in row ? row.id : undefined) ?? index;

/** Pages can overlap, so a key also says how often its row has occurred before. */
export function listEntries<Row>(
  rows: readonly Row[],
  sections: readonly ListSection<Row>[] | undefined,
  keyOf: (row: Row, index: number) => unknown = idOrIndex,
): ListEntry<Row>[] {
  const occurrences = new Map<string, number>();
  const unique = (key: string) => {
    const earlier = occurrences.get(key) ?? 0;
    occurrences.set(key, earlier + 1);
    return `${earlier}:${key}`;
  };
  const toEntry = (item: Row, index: number): ListEntry<Row> => ({
    kind: "row",
    key: unique(`row:${keyOf(item, index)}`),
    item,
    index,
  });
  if (!sections) return rows.map(toEntry);
  return sections.flatMap((section): ListEntry<Row>[] => [
    { kind: "header", key: unique(`header:${section.title}`), section },
    ...section.data.map(toEntry),
  ]);
}
