/*
 * Lays media items out as full-height pages in a snapping scroller and keeps the scroll position
 * in step with an index that the parent owns. Scrolling reports the page in view to the parent,
 * and an index that was changed elsewhere comes back as a property and moves the scroller.
 */
import { type MouseEvent, type UIEvent, useLayoutEffect, useRef } from "react";
import { format } from "@/foundation/format";
import { ClockIcon } from "@/kit/icons/ClockIcon";
import { MyText } from "@/kit/text/MyText";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { getFileName } from "@/media/getFileName";
import { getOriginMediaUrl, isExpired, isPlainFile, isVideoItem, type MediaItem, toMediaRecord } from "./MediaItem";
import { PlainFileView } from "./PlainFileView";
import { VideoWebItem } from "./VideoWebItem";
import { ZoomableImage } from "./ZoomableImage";

/**
 * Pages come and go around the current one during scrolling, and overflowAnchor keeps the browser
 * from shifting scrollTop in response.
 */
const Scroller = styled.div({
  position: "absolute",
  inset: 0,
  overflow: "hidden auto",
  overflowAnchor: "none",
  scrollSnapType: "y mandatory",
  scrollbarWidth: "none",
});

const Page = styled.div({
  position: "absolute",
  display: "flex",
  justifyContent: "center",
  width: "100%",
  height: "100%",
  scrollSnapAlign: "start",
  scrollSnapStop: "always",
});

const ExpiredPage = styled.div(({ theme }) => ({
  flex: 1,
  display: "grid",
  placeContent: "center",
  justifyItems: "center",
  gap: Spacing.sm,
  color: theme.color.text[60],
  backgroundColor: theme.color.background.primary,
}));

/**
 * At a height of 800, a scrollTop of 1300 gives 1.625 and so page 2: a page counts as in view from
 * half its height on.
 */
const getPageInView = ({ scrollTop, clientHeight }: HTMLElement) => Math.round(scrollTop / clientHeight);

interface MediaPagesProperties {
  items: readonly MediaItem[];
  current: number;
  onScrolledTo(index: number): void;
  onTap(): void;
}

/** Pages in a vertical list. Only the current one and its neighbours are drawn, so that the next one shows at once. */
export function MediaPages({ items, current, onScrolledTo, onTap }: MediaPagesProperties) {
  const { t } = useTranslator();
  const scroller = useRef<HTMLDivElement>(null);
  // At the first of five items this leaves 0 and 1, and for an empty list nothing, so drawPage
  // gets valid indexes.
  const drawn = [current - 1, current, current + 1].filter((index) => index >= 0 && index < items.length);

  // Runs before the browser paints, so the viewer opens at its page without a glimpse of the
  // first. The comparison spares a scroll in progress: its index is that of the page in view
  // already, and setting scrollTop would cut the movement short.
  useLayoutEffect(() => {
    const pages = scroller.current;
    if (pages && getPageInView(pages) !== current) pages.scrollTop = current * pages.clientHeight;
  }, [current]);

  function drawPage(index: number) {
    const item = items[index];
    // Comes first, so that no address is derived or loaded for an expired item.
    if (isExpired(item)) {
      return (
        <ExpiredPage>
          <ClockIcon size={56} />
          <MyText>{t("title_expire_image")}</MyText>
        </ExpiredPage>
      );
    }
    const label = getFileName(toMediaRecord(item)) || format(t("title_carousel_picture"), index + 1, items.length);
    if (isPlainFile(item)) return <PlainFileView name={label} iconSize={96} />;
    const Shown = isVideoItem(item) ? VideoWebItem : ZoomableImage;
    return <Shown address={getOriginMediaUrl(item)} label={label} isCurrent={index === current} />;
  }

  // The empty div provides the full scroll height, 500% for five items, because at most three
  // pages exist at a time. The neighbours are inert, so Tab cannot reach their controls.
  return (
    <Scroller
      ref={scroller}
      role="group"
      aria-label={t("title_chat_option_media")}
      tabIndex={0}
      onScroll={({ currentTarget }: UIEvent<HTMLElement>) => onScrolledTo(getPageInView(currentTarget))}
      // A click on a video pauses it.
      onClick={({ target }: MouseEvent) => target instanceof HTMLVideoElement || onTap()}
    >
      <div style={{ height: `${items.length * 100}%` }} />
      {drawn.map((index) => (
        <Page key={index} inert={index !== current} aria-hidden={index !== current} style={{ top: `${index * 100}%` }}>
          {drawPage(index)}
        </Page>
      ))}
    </Scroller>
  );
}
