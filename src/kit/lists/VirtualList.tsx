import { defaultRangeExtractor, measureElement, observeElementRect, useVirtualizer } from "@tanstack/react-virtual";
import {
  type ComponentType,
  type CSSProperties,
  type KeyboardEvent,
  type ReactNode,
  type RefObject,
  type UIEvent,
  useCallback,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from "react";
import { flushSync } from "react-dom";
import { FillView } from "@/kit/layout/views";
import { ROW_HEIGHT } from "@/kit/theme/tokens";
import type { ListEntry, ListSection } from "./listEntries";
import { entryIndexOf, findRowForKey, focusRow } from "./walkRows";

/** How many items are drawn above and below the view. Not rows, because the cost of scrolling depends on the items. */
const ITEMS_BEYOND_VIEW = 10;

export interface ListLook<Row> {
  /** The name of the list for screen readers. */
  label?: string;
  renderItem(row: { item: Row; index: number }): ReactNode;
  renderSectionHeader?(header: { section: ListSection<Row> }): ReactNode;
  ItemSeparatorComponent?: ComponentType;
  /** Items side by side, in equal shares of the width. */
  numColumns?: number;
  /** Rows are measured once they are drawn; a good guess keeps the scroll bar steady. */
  estimatedRowHeight?: number;
  isShowScrollIndicator?: boolean;
  onScroll?(event: UIEvent<HTMLDivElement>): void;
  style?: CSSProperties;
  contentContainerStyle?: CSSProperties;
}

interface VirtualListProperties<Row> extends ListLook<Row> {
  entries: readonly ListEntry<Row>[];
  scroller: RefObject<HTMLDivElement | null>;
  before: ReactNode;
  after: ReactNode;
}

type EntryProperties<Row> = Pick<
  ListLook<Row>,
  "renderItem" | "renderSectionHeader" | "ItemSeparatorComponent" | "numColumns"
> & {
  entry: ListEntry<Row>;
};

/** Memoised, so that scrolling redraws the list but not the rows that stay in view. */
function Entry<Row>({
  entry,
  renderItem,
  renderSectionHeader,
  ItemSeparatorComponent,
  numColumns = 1,
}: EntryProperties<Row>) {
  return useMemo(() => {
    if (entry.kind === "header") return renderSectionHeader?.(entry);
    return (
      <>
        {ItemSeparatorComponent && !entry.isFirst && <ItemSeparatorComponent />}
        <div style={{ display: "grid", gridTemplateColumns: `repeat(${numColumns}, minmax(0, 1fr))` }}>
          {entry.cells.map(({ key, item, index }, column) => (
            <div key={key} data-column={column}>
              {renderItem({ item, index })}
            </div>
          ))}
        </div>
      </>
    );
  }, [entry, renderItem, renderSectionHeader, ItemSeparatorComponent, numColumns]);
}

/** Draws only the entries in and near view, and the one that holds the focus. */
export function VirtualList<Row>({
  entries,
  scroller,
  before,
  after,
  estimatedRowHeight = ROW_HEIGHT,
  isShowScrollIndicator = true,
  onScroll,
  style,
  contentContainerStyle,
  label,
  ...renderers
}: VirtualListProperties<Row>) {
  const rowsBox = useRef<HTMLUListElement>(null);
  const [scrollMargin, setScrollMargin] = useState(0);
  const [focused, setFocused] = useState<number>();

  // Headings are not counted. Each has the place of the row below it.
  const places = useMemo(() => {
    let rows = 0;
    return entries.map(({ kind }) => (kind === "row" ? ++rows : rows + 1));
  }, [entries]);
  const rowCount = useMemo(() => entries.filter(({ kind }) => kind === "row").length, [entries]);

  // The view must not follow a row that moves, such as a finished task.
  const drawnKeys = useRef<readonly unknown[]>([]);
  const indexes = useMemo(() => new Map<unknown, number>(entries.map(({ key }, index) => [key, index])), [entries]);
  const drawnIndexes = drawnKeys.current.flatMap((key) => indexes.get(key) ?? []);
  const hasKeptOrder = drawnIndexes.every((index, place) => index > (drawnIndexes[place - 1] ?? -1));

  const list = useVirtualizer<HTMLDivElement, HTMLLIElement>({
    count: entries.length,
    getScrollElement: () => scroller.current,
    getItemKey: useCallback((index: number) => entries[index]?.key ?? index, [entries]),
    estimateSize: () => estimatedRowHeight,
    overscan: Math.ceil(ITEMS_BEYOND_VIEW / (renderers.numColumns ?? 1)),
    scrollMargin,
    // Rows that come or go above the view do not move what the user reads. At the top, new rows come into view.
    anchorTo: hasKeptOrder && (scroller.current?.scrollTop ?? 0) > scrollMargin ? "end" : "start",
    // Otherwise a list at its end would follow rows that grow.
    scrollEndThreshold: Number.NEGATIVE_INFINITY,
    rangeExtractor: useCallback<typeof defaultRangeExtractor>(
      (range) => {
        const drawn = defaultRangeExtractor(range);
        if (focused === undefined || focused >= range.count || drawn.includes(focused)) return drawn;
        return [...drawn, focused].sort((one, other) => one - other);
      },
      [focused],
    ),
    // On a hidden screen every size is 0. Ignored, because it would remove the rows and with them the scroll position.
    observeElementRect: (self, report) =>
      observeElementRect(self, (box) => report({ ...box, height: box.height || innerHeight })),
    measureElement: (element, change, self) => {
      const height = measureElement(element, change, self);
      if (height || scroller.current?.offsetHeight) return height;
      return self.measurementsCache[self.indexFromElement(element)]?.size ?? estimatedRowHeight;
    },
  });

  useLayoutEffect(() => {
    drawnKeys.current = list.getVirtualItems().map(({ key }) => key);
    if (scroller.current?.offsetHeight) setScrollMargin(rowsBox.current?.offsetTop ?? 0);
  });

  function walk(event: KeyboardEvent<HTMLElement>) {
    const index = findRowForKey(event, entries);
    if (index === undefined) return;
    event.preventDefault();
    flushSync(() => setFocused(index));
    focusRow(event.currentTarget, index, event.target);
    list.scrollToIndex(index);
  }

  const scrollbarWidth = isShowScrollIndicator ? undefined : "none";
  return (
    <FillView
      ref={scroller}
      onScroll={onScroll}
      style={{
        position: "relative",
        flex: "1 1 auto",
        overflowY: "auto",
        overflowAnchor: "none",
        scrollbarWidth,
        ...style,
      }}
    >
      <div style={{ display: "flex", flex: "1 0 auto", flexDirection: "column", ...contentContainerStyle }}>
        {before}
        <ul
          ref={rowsBox}
          aria-label={label}
          onKeyDown={walk}
          onFocus={(event) => setFocused(entryIndexOf(event.target))}
          style={{ position: "relative", flex: "none", height: list.getTotalSize() }}
        >
          {list.getVirtualItems().map(({ key, index, start }) => {
            const entry = entries[index];
            return (
              <li
                key={key}
                ref={list.measureElement}
                data-index={index}
                tabIndex={-1}
                aria-posinset={places[index]}
                aria-setsize={rowCount}
                style={{ position: "absolute", top: start - scrollMargin, width: "100%" }}
              >
                {entry && <Entry entry={entry} {...renderers} />}
              </li>
            );
          })}
        </ul>
        {after}
      </div>
    </FillView>
  );
}
