import type { VirtualItem } from "@tanstack/react-virtual";
import type { Message } from "@/database/records/Message";
import { keepsReaderInPlace, type MessageVirtualizer } from "./listLayout";

/** Where the reader is at one moment. */
export interface Place {
  /** The drawn rows. */
  rows: readonly VirtualItem[];
  offset: number;
  /** The message that stays where it is while the rows around it are measured, and its distance from the top. */
  held?: { message: Message; top: number };
}

/**
 * Holds the first row in view that was measured before. After fast scrolling, or if the reader has waited at the edge of
 * the loaded page, rows come into view that were not: they must not push away what was already read.
 */
export function getPlace(list: MessageVirtualizer, messages: readonly Message[]): Place {
  const rows = list.getVirtualItems();
  const offset = list.scrollOffset ?? 0;
  const end = offset + (list.scrollRect?.height ?? 0);
  const candidates = rows.filter((row) => row.end > offset && row.start < end && !keepsReaderInPlace(row, 0, list));
  const row = candidates.find(({ key }) => list.itemSizeCache.has(key)) ?? candidates[0];
  const message = row && messages[row.index];
  return { rows, offset, held: message && { message, top: row.start - offset } };
}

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
