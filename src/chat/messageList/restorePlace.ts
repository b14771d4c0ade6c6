import type { VirtualItem } from "@tanstack/react-virtual";
import type { MessageVirtualizer } from "./listLayout";

/** The drawn rows and the scroll position at one moment. */
export interface Place {
  rows: readonly VirtualItem[];
  offset: number;
}

export const getPlace = (list: MessageVirtualizer): Place => ({
  rows: list.getVirtualItems(),
  offset: list.scrollOffset ?? 0,
});

/**
 * By itself, the list keeps the position of its top row. If that row was deleted, this keeps the next one's instead.
 */
export function restorePlace(list: MessageVirtualizer, { rows, offset }: Place): void {
  const inView = rows.filter((row) => row.end > offset);
  for (const row of inView) {
    const now = list.measurementsCache.find(({ key }) => key === row.key);
    if (!now) continue;
    if (row !== inView[0]) list.scrollToOffset(offset + now.start - row.start);
    return;
  }
}
