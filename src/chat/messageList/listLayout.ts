import type { VirtualItem, Virtualizer } from "@tanstack/react-virtual";
import { Spacing } from "@/kit/theme/tokens";

export type MessageVirtualizer = Virtualizer<HTMLDivElement, HTMLLIElement>;

export const LIST_LAYOUT = {
  estimateSize: () => 80,
  // With fewer, a fast scroll shows empty frames.
  overscan: 12,
  paddingStart: Spacing.xs,
  paddingEnd: Spacing.xs,
};

/**
 * Whether the scroll position makes up for a change of that row's height. The first row that begins in view keeps its
 * place; a row that fills the view keeps its top.
 */
export function keepsReaderInPlace(row: VirtualItem, _growth: number, list: MessageVirtualizer): boolean {
  const top = list.scrollOffset ?? 0;
  return row.start < top && row.end <= top + (list.scrollRect?.height ?? 0) / 2;
}
