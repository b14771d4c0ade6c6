export interface ListSection<Row> {
  title: string;
  data: readonly Row[];
}

export type KeyExtractor<Row> = (row: Row, index: number) => string | number;

/** `index` is the row's position within its section. */
interface ListCell<Row> {
  key: string;
  item: Row;
  index: number;
}

/** One line of a list. A row has one cell for each column, and the last of a section may have fewer. */
export type ListEntry<Row> =
  | { kind: "header"; key: string; section: ListSection<Row> }
  | { kind: "row"; key: string; cells: ListCell<Row>[]; isFirst: boolean };

const idOrIndex = (row: unknown, index: number) =>
  (typeof row === "object" && row !== null && "id" in row ? row.id : undefined) ?? index;

/** Pages can overlap, so a key also says how often its row has occurred before. */
export function listEntries<Row>(
  rows: readonly Row[],
  sections: readonly ListSection<Row>[] | undefined,
  keyOf: (row: Row, index: number) => unknown = idOrIndex,
  numColumns = 1,
): ListEntry<Row>[] {
  const occurrences = new Map<string, number>();
  const unique = (key: string) => {
    const earlier = occurrences.get(key) ?? 0;
    occurrences.set(key, earlier + 1);
    return `${earlier}:${key}`;
  };
  function toRows(items: readonly Row[]): ListEntry<Row>[] {
    const cells = items.map((item, index) => ({ key: unique(`row:${keyOf(item, index)}`), item, index }));
    return cells
      .filter(({ index }) => index % numColumns === 0)
      .map(({ key, index }) => ({
        kind: "row",
        key,
        cells: cells.slice(index, index + numColumns),
        isFirst: index === 0,
      }));
  }
  if (!sections) return toRows(rows);
  return sections.flatMap((section): ListEntry<Row>[] => [
    { kind: "header", key: unique(`header:${section.title}`), section },
    ...toRows(section.data),
  ]);
}
