import type { VirtualItem, Virtualizer } from "@tanstack/react-virtual";
import { Spacing } from "@/kit/theme/tokens";

export type MessageVirtualizer = Virtualizer<HTMLDivElement, HTMLLIElement>;

export const LIST_LAYOUT = {
  estimateSize: () => 80,
  // With fewer rows beyond the view, fast scrolling shows empty frames.
  overscan: 12,
  paddingStart: Spacing.xs,
  paddingEnd: Spacing.xs,
};

/**
 * Whether to adjust the scroll position when this row's height changes, so that the first row that begins in view does
 * not move. A row that fills the view keeps its top edge instead.
 */
export function keepsReaderInPlace(row: VirtualItem, _growth: number, list: MessageVirtualizer): boolean {
  const top = list.scrollOffset ?? 0;
  return row.start < top && row.end <= top + (list.scrollRect?.height ?? 0) / 2;
}
