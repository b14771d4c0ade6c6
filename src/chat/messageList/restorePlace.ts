import type { VirtualItem } from "@tanstack/react-virtual";
import type { MessageVirtualizer } from "./listLayout";

/** The drawn rows and the scroll position of one moment. */
export interface Place {
  rows: readonly VirtualItem[];
  offset: number;
}

export const getPlace = (list: MessageVirtualizer): Place => ({
  rows: list.getVirtualItems(),
  offset: list.scrollOffset ?? 0,
});

/** The list holds on to the row at its upper edge. When that very row is deleted, the next one keeps its place. */
export function restorePlace(list: MessageVirtualizer, { rows, offset }: Place): void {
  const inView = rows.filter((row) => row.end > offset);
  for (const row of inView) {
    const now = list.measurementsCache.find(({ key }) => key === row.key);
    if (!now) continue;
    if (row !== inView[0]) list.scrollToOffset(offset + now.start - row.start);
    return;
  }
}
