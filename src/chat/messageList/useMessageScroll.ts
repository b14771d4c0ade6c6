/** Keeps the scroll position of a conversation while rows are added, removed and resized, and loads its pages. */
import { observeElementOffset, observeElementRect, type Rect, useVirtualizer } from "@tanstack/react-virtual";
import {
  type RefObject,
  useCallback,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useReducer,
  useRef,
  useState,
} from "react";
import type { ChatPage } from "@/database/observation/ChatPage";
import type { Message } from "@/database/records/Message";
import { compareMessages, getMessageKey } from "@/database/records/messageOrder";
import { keepPlace } from "./keptPlaces";
import { keepsReaderInPlace, LIST_LAYOUT, type MessageVirtualizer } from "./listLayout";
import { getPlace, type Place, restorePlace } from "./restorePlace";

/** Within this distance of the end the reader counts as being at the bottom. */
const BOTTOM_DISTANCE = 80;
/** The next page is read when the view is within this many rows of the edge of the loaded ones. */
const ROWS_AHEAD = 25;

/** A message that was scrolled to the top leaves a little of the previous one visible. */
const TOP_MARGIN = 72;

/** The bottom, or the first message that has at least that number. */
export type Destination =
  | "bottom"
  | {
      messageNumber: number;
      align: "start" | "center";
      /** The margin above the message, in place of the usual one. */
      top?: number;
      onArrive?(): void;
    };

const getTop = (to: Destination): number => (to === "bottom" ? undefined : to.top) ?? TOP_MARGIN;

interface Journey {
  is: "travelling";
  to: Destination;
  /** The page with the destination, if it had to be read. */
  page?: "loading" | "loaded";
}

/**
 * Where the user reads. `isScrolling` is set while the list moves there: it corrects its target as rows are measured,
 * so positions do not count.
 */
type Position =
  Journey | { is: "atBottom"; isScrolling?: boolean } | { is: "reading"; isScrolling?: boolean; place?: Place };

/** When the box gets lower (a second line in the input, the reply bar), keeps the newest row in view. */
const observeBox = (list: MessageVirtualizer, report: (box: Rect) => void) =>
  observeElementRect(list, (box) => {
    const lost = (list.scrollRect?.height ?? box.height) - box.height;
    const wasAtEnd = lost > 0 && list.getDistanceFromEnd() - lost <= 1;
    report(box);
    if (wasAtEnd) list.scrollToEnd();
  });

/**
 * Whether new messages have arrived, as opposed to an older page. They need not be the last ones: the user's own text
 * is shown at once, and messages that were still on their way are inserted above it. After a large burst, that text may
 * be all that is left of the earlier rows.
 */
function hasJoined(earlier: readonly Message[], messages: readonly Message[]): boolean {
  const keys = new Set(earlier.map(getMessageKey));
  const first = earlier.find(({ message_id }) => message_id > 0);
  return messages.some(
    (message) => !keys.has(getMessageKey(message)) && (!first || compareMessages(message, first) > 0),
  );
}

export function useMessageScroll(
  page: ChatPage,
  messages: readonly Message[],
  scroller: RefObject<HTMLDivElement | null>,
  firstDestination: Destination,
) {
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  const [isPlaced, setIsPlaced] = useState(false);
  const [hasSettled, setHasSettled] = useState(false);
  const [isAtBottom, setIsAtBottom] = useState(firstDestination === "bottom");
  // Not the opposite of `isAtBottom`: a short way to the first unread message may end at the bottom.
  const [isAboveEnd, setIsAboveEnd] = useState(false);
  const { current: progress } = useRef({
    position: { is: "travelling", to: firstDestination } as Position,
    /** The margin above the last destination. The list corrects its way there for some frames. */
    top: getTop(firstDestination),
    /** The journeys whose page is being read. */
    loading: new Set<Journey>(),
    drawn: [] as readonly Message[],
    reportOffset: undefined as undefined | ((offset: number, isScrolling: boolean) => void),
    isUntouched: true,
    hasChosenDestination: false,
  });

  const hasMessages = messages.length > 0;
  const list: MessageVirtualizer = useVirtualizer({
    ...LIST_LAYOUT,
    // At first only the rows in view are drawn, so that the chat opens fast.
    overscan: hasSettled ? LIST_LAYOUT.overscan : 0,
    count: messages.length,
    // Disabled without messages, so that the first ones to arrive are also shown from their end.
    enabled: hasMessages,
    getItemKey: useCallback((index: number) => (messages[index] ? getMessageKey(messages[index]) : index), [messages]),
    getScrollElement: () => scroller.current,
    // Starts at the end. Otherwise the top would be drawn first, which would load older pages.
    initialOffset: Number.MAX_SAFE_INTEGER,
    observeElementRect: observeBox,
    observeElementOffset: (self, report) => {
      progress.reportOffset = report;
      return observeElementOffset(self, report);
    },
    anchorTo: "end",
    scrollPaddingStart: progress.top,
  });
  list.shouldAdjustScrollPositionOnItemSizeChange = (row, growth) => {
    const { position } = progress;
    const held = position.is === "reading" ? position.place?.held?.message : undefined;
    const message = messages[row.index];
    return held && message ? compareMessages(message, held) < 0 : keepsReaderInPlace(row, growth, list);
  };

  const look = useEffectEvent(() => {
    const { position } = progress;
    const box = scroller.current;
    if (position.is === "travelling" || position.isScrolling || !list.range || !box) return;
    const { startIndex, endIndex } = list.range;
    // Read from the element, because the list's own offset is one frame late.
    const isEndInView = page.atNewest && box.scrollHeight - box.clientHeight - box.scrollTop <= BOTTOM_DISTANCE;
    progress.position = isEndInView ? { is: "atBottom" } : { is: "reading", place: getPlace(list, messages) };
    setIsAtBottom(isEndInView);
    setIsAboveEnd(!isEndInView);
    page.setReaderAt(isEndInView ? undefined : messages[startIndex]?.message_id);
    if (startIndex < ROWS_AHEAD && !page.atOldest) void page.older();
    if (endIndex > messages.length - ROWS_AHEAD && !page.atNewest) void page.newer();
  });

  const move = useEffectEvent((index?: number, align?: "start" | "center") => {
    const position: Exclude<Position, Journey> = {
      is: index === undefined ? "atBottom" : "reading",
      isScrolling: true,
    };
    const onSettled = () => {
      setHasSettled(hasMessages);
      position.isScrolling = false;
      if (progress.position === position) look();
    };
    progress.position = position;
    setIsAtBottom(index === undefined);
    if (index === undefined) setIsAboveEnd(false);
    page.setReaderAt(index === undefined ? undefined : messages[index]?.message_id);
    if (index === undefined) list.scrollToEnd({ onSettled });
    else list.scrollToIndex(index, { align, onSettled });
  });

  const travel = useEffectEvent((journey: Journey) => {
    const { to } = journey;
    const index = to === "bottom" ? -1 : messages.findIndex((message) => message.message_id >= to.messageNumber);
    const isHeld = to === "bottom" ? page.atNewest : index > 0 || messages[index]?.message_id === to.messageNumber;
    // An earlier journey is still loading a page, which will replace the present one.
    const isPageLeaving = [...progress.loading].some((other) => other !== journey);
    if (journey.page === "loaded" || (isHeld && !isPageLeaving)) {
      setIsPlaced(true);
      if (to === "bottom" || index < 0) return move();
      move(index, to.align);
      return to.onArrive?.();
    }
    if (journey.page) return;
    journey.page = "loading";
    progress.loading.add(journey);
    setIsAtBottom(false);
    // Otherwise messages that arrive during the read would be trimmed around the position that is being left.
    if (to === "bottom") page.setReaderAt(undefined);
    void (to === "bottom" ? page.newest() : page.around(to.messageNumber)).then(() => {
      progress.loading.delete(journey);
      journey.page = "loaded";
      if (progress.position === journey) redraw();
    });
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: runs when rows have come or gone
  useLayoutEffect(() => {
    const { position, drawn } = progress;
    if (position.is === "atBottom" && hasJoined(drawn, messages)) move();
    else if (position.is === "reading" && position.place) restorePlace(list, position.place);
    progress.drawn = messages;
  }, [messages]);

  useLayoutEffect(() => {
    if (progress.position.is === "travelling") travel(progress.position);
  });

  // The browser reports where the list has moved itself in the next frame. Until then, rows would be missing from view.
  useLayoutEffect(() => {
    const { position } = progress;
    if (position.is !== "travelling" && position.isScrolling && scroller.current)
      progress.reportOffset?.(scroller.current.scrollTop, false);
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: other rows and heights bring other edges
  useEffect(() => look(), [messages, list.getTotalSize()]);

  // A taller box can show the end without a scroll event. When the width changes, all rows change their height at once,
  // and the list's own corrections may not reach the end.
  useEffect(() => {
    if (!hasMessages) return undefined;
    let formerWidth: number | undefined;
    return observeElementRect(list, ({ width }) => {
      if (progress.position.is === "atBottom" && width !== (formerWidth ?? width)) move();
      else look();
      formerWidth = width;
    });
  }, [list, hasMessages, progress]);

  useEffect(() => {
    const listening = new AbortController();
    const listen = (name: string, listener: () => void) =>
      scroller.current?.addEventListener(name, listener, { passive: true, signal: listening.signal });
    listen("scroll", () => look());
    for (const name of ["wheel", "pointerdown", "keydown"])
      listen(name, () => {
        progress.isUntouched = false;
      });
    return () => listening.abort();
  }, [scroller, progress]);

  const leave = useEffectEvent(() => {
    const { position } = progress;
    const held = position.is === "reading" ? position.place?.held : undefined;
    const messageNumber = held?.message.message_id;
    keepPlace(page.groupId, messageNumber ? { messageNumber, top: held.top } : undefined);
  });
  useLayoutEffect(() => () => leave(), []);

  const goTo = useCallback(
    (to: Destination) => {
      progress.hasChosenDestination = true;
      progress.position = { is: "travelling", to };
      progress.top = getTop(to);
      redraw();
    },
    [progress],
  );

  /**
   * Whether the user has scrolled to a position of their own. A click, or scrolling that ends at the bottom, does not
   * count.
   */
  const hasChosenPlace = () =>
    progress.hasChosenDestination || !(progress.isUntouched || progress.position.is === "atBottom");

  return { list, goTo, isAtBottom, isAboveEnd, isPlaced, hasChosenPlace };
}
