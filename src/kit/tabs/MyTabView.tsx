/*
 * Draws a row of tab buttons and keeps the selected type in its own state, which starts from
 * `filterTag` and is replaced when that property changes. A click goes to `press`, which either
 * hands the type to `onTabPress` and stops there, or stores it and then calls `onTabSelected`.
 * Each render looks up the index of the stored type, and that index drives the ARIA state, the
 * scroll position and the sliding indicator.
 */
import { type CSSProperties, type ReactNode, useEffect, useRef, useState } from "react";
import { getScrollBehavior } from "@/kit/layout/getScrollBehavior";
import { useArrowKeys } from "@/kit/layout/useArrowKeys";
import { TextMedium } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { HOVER_TINT, Spacing } from "@/kit/theme/tokens";

interface TabTag<Type> {
  type: Type;
  name: string;
}

interface MyTabViewProperties<Type, Tag> {
  filterTags: readonly (Tag & TabTag<Type>)[];
  /** A change of this property selects that tab. */
  filterTag?: Type;
  onTabSelected?(type: Type): void;
  /** With this handler, a press selects nothing by itself: the owner has to change `filterTag`. */
  onTabPress?(type: Type): void;
  /** Tabs of equal width. Otherwise each is as wide as its content. */
  isFixed?: boolean;
  /** The total width of fixed tabs; by default, that of the bar. */
  width?: number;
  /**
   * The width of one fixed tab and of the indicator, in place of an equal share. It has no effect
   * without `isFixed`.
   */
  tabWidth?: number;
  tabSpacing?: number;
  showIndicator?: boolean;
  lineColor?: string;
  lineHeight?: number;
  /** The indicator also slides when `filterTag` changes, not only after a press. */
  animationWhenInit?: boolean;
  /** False to report a press on the selected tab as well. */
  distinctTab?: boolean;
  isLarger?: boolean;
  disabled?: boolean;
  renderTab?(tag: Tag, isSelected: boolean): ReactNode;
  style?: CSSProperties;
  tabStyle?: CSSProperties;
  textStyle?: CSSProperties;
  contentContainerStyle?: CSSProperties;
}

/**
 * The relative position makes the row the offset parent of the tabs, on which both `offsetLeft` in
 * the effect and the placing of the indicator depend.
 */
const Row = styled.div({ position: "relative", display: "flex", overflowX: "auto", scrollbarWidth: "none" });
const Tab = styled.button({ flex: "none", states: { hover: { backgroundColor: HOVER_TINT } } });

/** A bar of tabs. It only selects: the owner shows the content. */
export function MyTabView<Type, Tag = TabTag<Type>>(bar: MyTabViewProperties<Type, Tag>) {
  const { filterTags, filterTag, isFixed = true, tabSpacing = 0, showIndicator = true, lineHeight = 1 } = bar;
  const { color } = useTheme();
  const row = useRef<HTMLDivElement>(null);
  const walk = useArrowKeys({ items: '[role="tab"]', orientation: "horizontal", wraps: true });

  // `given` is the `filterTag` last taken over, and `type` is the tab selected now. Keeping them
  // apart lets a press outlast renders in which `filterTag` stays the same.
  const [selection, setSelection] = useState({ given: filterTag, type: filterTag, slides: false });
  // State set during a render makes React render again before it draws, so the old tab does not
  // flash up. `Object.is` finds NaN equal to itself, where a plain comparison would repeat this
  // without end.
  if (!Object.is(selection.given, filterTag)) {
    // An owner that answers a press by passing the type back must not cut the slide short. After a
    // press on 2 with `filterTag` 0, `type` is 2 and `slides` is true, so a new `filterTag` of 2
    // keeps the transition.
    const echoesPress = selection.type === filterTag && selection.slides;
    setSelection({ given: filterTag, type: filterTag, slides: echoesPress || bar.animationWhenInit === true });
  }
  // With an undefined type the first tab looks selected, but a press on it is still reported. A
  // type of 0 counts as a selection, which a plain truth test would miss.
  const hasSelection = (selection.type ?? "") !== "";
  const selected = hasSelection ? filterTags.findIndex(({ type }) => type === selection.type) : 0;
  // The index is -1 for an unknown type. No tab is marked then, and the indicator stays at the
  // last tab that was found.
  const [indicated, setIndicated] = useState(Math.max(selected, 0));
  if (selected >= 0 && selected !== indicated) setIndicated(selected);

  // Not scrollIntoView, which would also scroll the elements around the bar.
  useEffect(() => {
    const box = row.current;
    // The tabs come first among the children and the indicator last, so that the index fits.
    const tab = box?.children[selected];
    if (!box || !(tab instanceof HTMLElement)) return;
    // Centres the tab: one of width 100 at offset 300 in a bar of 200 gives 300 - (200 - 100) / 2
    // = 250.
    box.scrollLeft = tab.offsetLeft - (box.clientWidth - tab.offsetWidth) / 2;
  }, [selected]);

  function press(type: Type) {
    if (bar.distinctTab !== false && type === selection.type) return;
    if (bar.onTabPress) return bar.onTabPress(type);
    setSelection({ given: filterTag, type, slides: true });
    bar.onTabSelected?.(type);
  }

  const count = filterTags.length;
  const shared = bar.width === undefined ? "100%" : `${bar.width}px`;
  // Three tabs with a spacing of 8 in a `width` of 300 each get (300px - 16px) / 3, about 94.7px.
  const tabWidth = isFixed
    ? (bar.tabWidth ?? `calc((${shared} - ${(count - 1) * tabSpacing}px) / ${count})`)
    : undefined;
  const bottomLine = showIndicator
    ? { paddingBottom: lineHeight, boxShadow: `inset 0 -${lineHeight}px ${color.line}` }
    : {};

  const drawName = (name: string, isSelected: boolean) => (
    <TextMedium
      autolink={false}
      numberOfLines={1}
      style={{
        paddingInline: Spacing.xs,
        paddingBlock: bar.isLarger ? Spacing.md : Spacing.sm,
        textAlign: "center",
        color: color.text[isSelected ? 80 : 60],
        boxShadow: isSelected && !isFixed ? `inset 0 -2px ${color.interface[80]}` : undefined,
        ...bar.textStyle,
      }}
    >
      {name}
    </TextMedium>
  );

  return (
    <div style={{ flex: "none", minWidth: 0, ...bar.style }}>
      <Row
        ref={row}
        role="tablist"
        onKeyDown={walk}
        style={{ gap: tabSpacing, scrollBehavior: getScrollBehavior(), ...bottomLine, ...bar.contentContainerStyle }}
      >
        {filterTags.map((tag, index) => (
          <Tab
            key={String(tag.type)}
            role="tab"
            aria-selected={index === selected}
            tabIndex={index === Math.max(selected, 0) ? 0 : -1}
            disabled={bar.disabled}
            onClick={() => press(tag.type)}
            style={{ width: tabWidth, ...bar.tabStyle }}
          >
            {bar.renderTab ? bar.renderTab(tag, index === selected) : drawName(tag.name, index === selected)}
          </Tab>
        ))}
        {showIndicator && isFixed && count > 0 && (
          <span
            style={{
              position: "absolute",
              bottom: 0,
              left: 0,
              width: tabWidth,
              height: lineHeight,
              backgroundColor: bar.lineColor ?? color.interface[80],
              translate: `calc((100% + ${tabSpacing}px) * ${indicated})`,
              transition: selection.slides ? "translate 300ms ease" : undefined,
            }}
          />
        )}
      </Row>
    </div>
  );
}
