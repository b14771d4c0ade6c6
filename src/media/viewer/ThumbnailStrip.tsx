/*
 * Draws a vertical strip of thumbnails in which just the rows near the visible part exist, and
 * scrolls it to follow the selection. The parent owns the selection: a click reports an index
 * through onSelect, and the changed property then moves the strip. Rows have a fixed height, so
 * each position follows from the index without measuring.
 */
import { defaultRangeExtractor, type Range, useVirtualizer } from "@tanstack/react-virtual";
import { useCallback, useLayoutEffect, useRef } from "react";
import { format } from "@/foundation/format";
import { styled } from "@/kit/theme/styled";
import { Radius } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { isVideoItem, type MediaItem } from "./MediaItem";
import { PlayIconOverlay } from "./PlayIconOverlay";
import { PreviewImage } from "./PreviewImage";

const ROW = 68;
const CELL = 60;
/**
 * A cell of 60 in a row of 68 leaves 4 pixels on each side, so two cells lie 8 apart.
 */
const MARGIN = (ROW - CELL) / 2;

/** The scroll offset at which the selected row is at 70 % of the strip's height. */
const getOffset = (selected: number, height: number) => Math.max(0, selected * ROW - (height - ROW) * 0.7);

const Strip = styled.div({ flex: 1, width: ROW, minHeight: 0, overflow: "hidden auto", scrollbarWidth: "none" });

const ThumbnailCell = styled.button<{ $isSelected: boolean }>(({ theme, $isSelected }) => ({
  position: "absolute",
  left: MARGIN,
  width: CELL,
  height: CELL,
  overflow: "hidden",
  borderRadius: Radius.xs,
  border: `1px solid ${$isSelected ? theme.color.primary : theme.color.interface[0]}`,
  opacity: $isSelected ? 1 : 0.5,
  outlineOffset: 0,
  states: { hover: { opacity: "1" } },
}));

interface ThumbnailStripProperties {
  items: readonly MediaItem[];
  selected: number;
  onSelect(index: number): void;
}

export function ThumbnailStrip({ items, selected, onSelect }: ThumbnailStripProperties) {
  const { t } = useTranslator();
  const scroller = useRef<HTMLDivElement>(null);
  const selectedCell = useRef<HTMLButtonElement>(null);
  // The extractor adds the selected row without repeating it and keeps the order: with 3 to 5 in
  // range and 20 selected, it gives 3, 4, 5 and 20. The row is added unchecked, so selected has to
  // be an index within items.
  const rows = useVirtualizer({
    count: items.length,
    getScrollElement: () => scroller.current,
    estimateSize: () => ROW,
    // On the first render the strip has no element to measure, so the window's height serves as an
    // estimate. The layout effect then sets the exact offset.
    initialOffset: () => getOffset(selected, innerHeight),
    // The selected cell is always drawn, because Tab has to reach it wherever the strip is scrolled to.
    rangeExtractor: useCallback(
      (range: Range) => [...new Set([...defaultRangeExtractor(range), selected])].sort((one, other) => one - other),
      [selected],
    ),
  });

  useLayoutEffect(() => {
    const strip = scroller.current;
    if (!strip) return;
    // For row 10 in a strip of 748 pixels this is 680 - 680 * 0.7 = 204. The first rows would give
    // a negative offset and stay at 0.
    strip.scrollTop = getOffset(selected, strip.clientHeight);
    // The focus follows the selection only if it is in the strip already, so scrolling the pages
    // does not pull it here. Without preventScroll, focusing could undo the offset just set.
    if (strip.contains(document.activeElement)) selectedCell.current?.focus({ preventScroll: true });
  }, [selected]);

  return (
    <Strip ref={scroller} role="listbox" aria-label={t("title_chat_option_media")} tabIndex={-1}>
      <div style={{ position: "relative", height: items.length * ROW }}>
        {rows.getVirtualItems().map(({ index, start }) => (
          <ThumbnailCell
            key={index}
            ref={index === selected ? selectedCell : undefined}
            role="option"
            aria-selected={index === selected}
            aria-label={format(t("title_carousel_picture"), index + 1, items.length)}
            tabIndex={index === selected ? 0 : -1}
            $isSelected={index === selected}
            style={{ top: start + MARGIN }}
            onClick={() => onSelect(index)}
          >
            <PreviewImage item={items[index]} />
            {isVideoItem(items[index]) && <PlayIconOverlay size={20} />}
          </ThumbnailCell>
        ))}
      </div>
    </Strip>
  );
}
