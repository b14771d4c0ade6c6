/** Keeps the reader's place in a conversation whose rows come, go and change their height, and turns its pages. */
import { observeElementRect, type Rect, useVirtualizer } from "@tanstack/react-virtual";
import { type RefObject, useCallback, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from "react";
import type { ChatPage } from "@/database/observation/ChatPage";
import type { Message } from "@/database/records/Message";
import { getMessageKey } from "@/database/records/messageOrder";
import { keepsReaderInPlace, LIST_LAYOUT, type MessageVirtualizer } from "./listLayout";
import { getPlace, type Place, restorePlace } from "./restorePlace";

/** Within this distance of the end the reader counts as being at the bottom. */
const BOTTOM_DISTANCE = 80;
/** The next page is read when the view comes as near as this many rows to the edge of what is held. */
const ROWS_AHEAD = 25;

/** The bottom, or the first message that has at least that number. */
export type Destination = "bottom" | { messageNumber: number; align: "start" | "center"; onArrive?(): void };

interface Journey {
  to: Destination;
  /** The page that holds the destination has been read. */
  isLoaded?: boolean;
}

/** A lower box (a second line in the input, the reply bar) must not hide the newest row. */
const observeBox = (list: MessageVirtualizer, report: (box: Rect) => void) =>
  observeElementRect(list, (box) => {
    const lost = (list.scrollRect?.height ?? box.height) - box.height;
    const wasAtEnd = lost > 0 && list.getDistanceFromEnd() - lost <= 1;
    report(box);
    if (wasAtEnd) list.scrollToEnd();
  });

/**
 * Whether a message has come that is no older page. It need not be the last: one's own text overtakes those that are
 * still on their way, and they fill in above it.
 */
function hasJoined(earlier: readonly Message[], messages: readonly Message[]): boolean {
  const keys = new Set(earlier.map(getMessageKey));
  const isKnown = (message: Message) => keys.has(getMessageKey(message));
  return !messages.slice(Math.max(messages.findIndex(isKnown), 0)).every(isKnown);
}

export function useMessageScroll(
  page: ChatPage,
  messages: readonly Message[],
  scroller: RefObject<HTMLDivElement | null>,
  firstDestination: Destination,
) {
  const [journey, setJourney] = useState<Journey>({ to: firstDestination });
  const [isPlaced, setIsPlaced] = useState(false);
  const [hasSettled, setHasSettled] = useState(false);
  const [isAtBottom, setIsAtBottom] = useState(firstDestination === "bottom");
  const { current: progress } = useRef({
    isAtBottom,
    drawn: [] as readonly Message[],
    isUntouched: true,
    hasChosenDestination: false,
    /** Where the reader is, while that is neither the bottom nor on the way somewhere. */
    place: undefined as Place | undefined,
    requested: undefined as Journey | undefined,
    /** The journeys whose page is being read. */
    loading: new Set<Journey>(),
    finished: undefined as Journey | undefined,
    /** Set while the list moves by itself: it corrects its aim as rows are measured, and is nowhere meanwhile. */
    movement: undefined as object | undefined,
  });

  const hasMessages = messages.length > 0;
  const list: MessageVirtualizer = useVirtualizer({
    ...LIST_LAYOUT,
    // The opening waits only for the rows in view.
    overscan: hasSettled ? LIST_LAYOUT.overscan : 0,
    count: messages.length,
    // So that the first messages to come are drawn from their end as well.
    enabled: hasMessages,
    getItemKey: useCallback((index: number) => (messages[index] ? getMessageKey(messages[index]) : index), [messages]),
    getScrollElement: () => scroller.current,
    // Else the top is drawn first, and older pages are read for it.
    initialOffset: Number.MAX_SAFE_INTEGER,
    observeElementRect: observeBox,
    anchorTo: "end",
    // What stands at the start shows a little of what came before it.
    scrollPaddingStart: 72,
  });
  list.shouldAdjustScrollPositionOnItemSizeChange = keepsReaderInPlace;

  function noteBottom(value: boolean) {
    progress.isAtBottom = value;
    setIsAtBottom(value);
  }

  const look = useEffectEvent(() => {
    const box = scroller.current;
    if (progress.movement || progress.finished !== journey || !list.range || !box) return;
    const { startIndex, endIndex } = list.range;
    // The list learns of its own scrolling a frame later than the box.
    noteBottom(page.atNewest && box.scrollHeight - box.clientHeight - box.scrollTop <= BOTTOM_DISTANCE);
    progress.place = progress.isAtBottom ? undefined : getPlace(list);
    page.setReaderAt(progress.isAtBottom ? undefined : messages[startIndex]?.message_id);
    if (startIndex < ROWS_AHEAD && !page.atOldest) void page.older();
    if (endIndex > messages.length - ROWS_AHEAD && !page.atNewest) void page.newer();
  });

  const move = useEffectEvent((index?: number, align?: "start" | "center") => {
    const movement = {};
    const onSettled = () => {
      setHasSettled(hasMessages);
      if (progress.movement !== movement) return;
      progress.movement = undefined;
      look();
    };
    progress.movement = movement;
    progress.place = undefined;
    noteBottom(index === undefined);
    page.setReaderAt(index === undefined ? undefined : messages[index]?.message_id);
    if (index === undefined) list.scrollToEnd({ onSettled });
    else list.scrollToIndex(index, { align, onSettled });
  });

  const travel = useEffectEvent(() => {
    const { to, isLoaded } = journey;
    const index = to === "bottom" ? -1 : messages.findIndex((message) => message.message_id >= to.messageNumber);
    const isHeld = to === "bottom" ? page.atNewest : index > 0 || messages[index]?.message_id === to.messageNumber;
    // The page that an earlier journey asked for is about to replace this one.
    const isPageLeaving = [...progress.loading].some((other) => other !== journey);
    if (isLoaded || (isHeld && !isPageLeaving)) {
      progress.finished = journey;
      setIsPlaced(true);
      if (to === "bottom" || index < 0) return move();
      move(index, to.align);
      return to.onArrive?.();
    }
    if (progress.requested === journey) return;
    progress.requested = journey;
    progress.loading.add(journey);
    noteBottom(false);
    // Else a burst that comes during the read would be cut around the place that the reader is leaving.
    if (to === "bottom") page.setReaderAt(undefined);
    void (to === "bottom" ? page.newest() : page.around(to.messageNumber)).then(() => {
      progress.loading.delete(journey);
      setJourney((now) => (now === journey && progress.finished !== journey ? { to, isLoaded: true } : now));
    });
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: runs when rows have come or gone
  useLayoutEffect(() => {
    if (progress.isAtBottom && hasJoined(progress.drawn, messages)) move();
    else if (progress.place) restorePlace(list, progress.place);
    progress.drawn = messages;
  }, [messages]);

  useLayoutEffect(() => {
    if (progress.finished !== journey) travel();
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: other rows and heights bring other edges
  useEffect(() => look(), [messages, list.getTotalSize()]);

  // A taller box can bring the end into view without any scrolling. In one of another width all rows change at once,
  // and the list's own corrections can fall short of the end.
  useEffect(() => {
    if (!hasMessages) return undefined;
    let formerWidth: number | undefined;
    return observeElementRect(list, ({ width }) => {
      if (progress.isAtBottom && width !== (formerWidth ?? width)) move();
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

  const goTo = useCallback(
    (to: Destination) => {
      progress.hasChosenDestination = true;
      progress.place = undefined;
      setJourney({ to });
    },
    [progress],
  );

  /** A click, or a turn of the wheel that ends at the bottom, chooses no place. */
  const hasChosenPlace = () => progress.hasChosenDestination || !(progress.isUntouched || progress.isAtBottom);

  return { list, goTo, isAtBottom, isPlaced, hasSettled, hasChosenPlace };
}
