/*
 * Shows banners as a row of slides that can be dragged, walked with the arrow keys or advanced by
 * a timer. The carousel library owns the position: drag, key and timer move it there, and its
 * events come back through `report`, which updates the state and tells the caller. The index
 * derived from that state drives the scale and tab order of the slides, the counter row and the
 * next timer. An empty list takes a separate path that draws a placeholder.
 */
import useEmblaCarousel, { type UseEmblaCarouselType } from "embla-carousel-react";
import {
  type CSSProperties,
  type KeyboardEvent,
  type ReactNode,
  type Ref,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useState,
} from "react";
import { format } from "@/foundation/format";
import { DebouncedPressable } from "@/kit/buttons/DebouncedPressable";
import { styled } from "@/kit/theme/styled";
import { useTranslator } from "@/locales/translator";
import { type BannerItem, type BannerLook, BannerPicture } from "./BannerPicture";
import { BannerPlaceholder } from "./BannerPlaceholder";
import { CounterRow } from "./CounterRow";

/** The parallax kinds show the neighbours too, where the carousel is wider than a slide. */
export enum BannerCarouselType {
  DEFAULT = "DEFAULT",
  LARGE_PARALLAX = "LARGE_PARALLAX",
  SMALL_PARALLAX = "SMALL_PARALLAX",
}

interface SlideArrangement {
  /**
   * Pixels after a slide, added as its end margin.
   */
  gap: number;
  /**
   * Scale of the slides that are not the shown one; 1 keeps them at full size.
   */
  neighbourScale: number;
}

const ARRANGEMENTS: Record<BannerCarouselType, SlideArrangement> = {
  [BannerCarouselType.DEFAULT]: { gap: 0, neighbourScale: 1 },
  [BannerCarouselType.LARGE_PARALLAX]: { gap: 8, neighbourScale: 1 },
  [BannerCarouselType.SMALL_PARALLAX]: { gap: 0, neighbourScale: 0.85 },
};

/**
 * Counted from the moment the index changes, which is when a move starts. A move of about a second
 * therefore leaves the slide at rest for about four.
 */
const AUTO_PLAY_MILLISECONDS = 5000;
/** In the carousel library's own unit. With this value, a move takes about a second. */
const MOVE_DURATION = 35;

const Outer = styled.div({
  position: "relative",
  display: "flex",
  flex: "none",
  justifyContent: "center",
  borderBlock: "1px solid black",
  backgroundColor: "black",
});

const Slide = styled(DebouncedPressable, {
  position: "relative",
  flexDirection: "column",
  alignItems: "stretch",
  width: "100%",
  height: "100%",
  transition: "scale 400ms",
});

interface MyBannerCarouselProperties<Item> extends BannerLook {
  ref?: Ref<UseEmblaCarouselType[1]>;
  items?: readonly Item[];
  /** The width of a slide; by default, that of the carousel. */
  width?: number;
  height?: number;
  loop?: boolean;
  /** Whether the carousel plays at first. Afterwards only the pause button decides. */
  autoPlay?: boolean;
  defaultIndex?: number;
  onPress?(index: number, item: Item): void;
  /**
   * Called when the index changes, whatever moved the carousel. The starting index is not
   * reported.
   */
  onSnapToItem?(index: number): void;
  carouselType?: BannerCarouselType;
  /**
   * Replaces single values of the arrangement that belongs to `carouselType`.
   */
  carouselConfig?: Partial<SlideArrangement>;
  needShowIndicator?: boolean;
  needShowPausePlus?: boolean;
  onPlusViewPress?(): void;
  /**
   * Takes the place of both header and picture. If it gives null or undefined, those two are drawn
   * after all; the footer is drawn either way.
   */
  renderItem?(item: Item): ReactNode;
  renderHeaderItem?(slide: { item: Item; index: number }): ReactNode;
  renderFooterItem?(slide: { item: Item; index: number }): ReactNode;
  emptyComponent?: ReactNode;
  style?: CSSProperties;
  indicatorStyle?: CSSProperties;
  carouselStyle?: CSSProperties;
}

export function MyBannerCarousel<Item extends BannerItem>(banner: MyBannerCarouselProperties<Item>) {
  const { items = [], width = "100%", height = 200, loop = true, defaultIndex = 0 } = banner;
  const { carouselType = BannerCarouselType.DEFAULT, needShowIndicator = true } = banner;
  const { t } = useTranslator();
  const [isPlaying, setIsPlaying] = useState(banner.autoPlay ?? true);
  const [reported, setReported] = useState(defaultIndex);
  // A list that has become shorter can leave the reported index past its end: with index 4 and 3
  // items left, this gives 2. For an empty list it is -1, which is not drawn.
  const shown = Math.min(reported, items.length - 1);
  // A single slide does not loop. With `containScroll` off, the library keeps one snap point per
  // slide, so its snap index can be used as an index into `items`.
  const [viewport, carousel] = useEmblaCarousel({
    loop: loop && items.length > 1,
    startIndex: defaultIndex,
    duration: MOVE_DURATION,
    dragThreshold: 20,
    dragFree: carouselType === BannerCarouselType.SMALL_PARALLAX,
    containScroll: false,
  });
  useImperativeHandle(banner.ref, () => carousel, [carousel]);

  // An effect event sees the latest state and callback, so the subscription below need not be
  // renewed on each render. A `reInit` often leaves the index as it was, and the first line keeps
  // that from being reported as a move.
  const report = useEffectEvent((index: number) => {
    if (index === reported) return;
    setReported(index);
    banner.onSnapToItem?.(index);
  });
  useEffect(() => {
    if (!carousel) return;
    const follow = () => report(carousel.selectedScrollSnap());
    carousel.on("select", follow).on("reInit", follow);
    // `off` needs the same function that was given to `on`. `void` drops its result, because a
    // cleanup must return nothing.
    return () => void carousel.off("select", follow).off("reInit", follow);
  }, [carousel]);

  // The timer restarts with each slide, so that one that was dragged into view also gets its full time.
  useEffect(() => {
    if (!carousel || !isPlaying || items.length < 2) return;
    // After the last slide the index is one too high: with 3 slides, 3 wraps to 0 when looping.
    // Without a loop the library stays on slide 2, no index change follows, and so no new timer
    // starts.
    const timer = setTimeout(() => carousel.scrollTo(shown + 1), AUTO_PLAY_MILLISECONDS);
    return () => clearTimeout(timer);
  }, [carousel, isPlaying, shown, items.length]);

  function walk({ key }: KeyboardEvent) {
    if (!carousel || (key !== "ArrowLeft" && key !== "ArrowRight")) return;
    if (key === "ArrowLeft") carousel.scrollPrev();
    else carousel.scrollNext();
    // The library has already selected the new slide here, though the move is still running. Focus
    // follows because only the shown slide is in the tab order. `preventScroll` keeps the browser
    // from scrolling the viewport itself and disturbing the move.
    carousel.slideNodes()[carousel.selectedScrollSnap()]?.querySelector("button")?.focus({ preventScroll: true });
  }

  if (items.length === 0) {
    // This return has to stay below the hooks, which must run in the same order when the list
    // fills or empties.
    return (
      <Outer style={banner.style}>
        {banner.emptyComponent ?? <BannerPlaceholder style={{ width, height, ...banner.imageStyle }} />}
      </Outer>
    );
  }

  // `SMALL_PARALLAX` with a configured gap of 4 gives a gap of 4 and keeps the scale of 0.85.
  const { gap, neighbourScale } = { ...ARRANGEMENTS[carouselType], ...banner.carouselConfig };
  const viewportWidth = carouselType === BannerCarouselType.DEFAULT ? width : "100%";
  const { resizeMode, isShowBannerError, imageStyle } = banner;
  return (
    <Outer style={banner.style}>
      <div ref={viewport} style={{ width: viewportWidth, overflow: "hidden", ...banner.carouselStyle }}>
        <div style={{ display: "flex", height }}>
          {items.map((item, index) => {
            // Positions count from 1, so index 0 of 3 items passes 1 and 3. The label is also the
            // React key and must therefore differ between slides.
            const label = format(t("title_carousel_picture"), index + 1, items.length);
            return (
              <div key={label} style={{ flex: "none", width, maxWidth: "100%", marginInlineEnd: gap }}>
                <Slide
                  aria-label={banner.renderItem ? undefined : label}
                  tabIndex={index === shown ? 0 : -1}
                  onKeyDown={walk}
                  onPress={() => banner.onPress?.(index, item)}
                  style={{ scale: index === shown ? 1 : neighbourScale }}
                >
                  {banner.renderItem?.(item) ?? (
                    <>
                      {banner.renderHeaderItem?.({ item, index })}
                      <BannerPicture {...{ item, resizeMode, isShowBannerError, imageStyle }} />
                    </>
                  )}
                  {banner.renderFooterItem?.({ item, index })}
                </Slide>
              </div>
            );
          })}
        </div>
      </div>
      {needShowIndicator && (
        <CounterRow
          index={shown}
          count={items.length}
          hasButtons={banner.needShowPausePlus}
          isPlaying={isPlaying}
          onTogglePlaying={() => setIsPlaying(!isPlaying)}
          onPlus={banner.onPlusViewPress}
          style={banner.indicatorStyle}
        />
      )}
    </Outer>
  );
}
