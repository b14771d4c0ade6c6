import {
  type KeyboardEvent,
  type PointerEvent,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from "react";
import { getScrollBehavior, isStill } from "@/kit/layout/getScrollBehavior";

export interface WheelScrollSettings {
  rowHeight: number;
  /** Only the first value counts. */
  initialIndex?: number;
  /** How long the scrolling to a chosen row takes, in milliseconds. By default, the browser decides. */
  turnDuration?: number;
  /**
   * Called whenever another row is in the middle, also while the wheel still moves, so that a button pressed early gets
   * the right row. A row that was clicked or reached by a key counts at once.
   */
  onChange(index: number): void;
  /** The wheel has come to rest. */
  onSettle?(index: number): void;
}

const KEY_STEPS: Record<string, number> = {
  ArrowUp: -1,
  ArrowDown: 1,
  PageUp: -5,
  PageDown: 5,
  Home: Number.NEGATIVE_INFINITY,
  End: Number.POSITIVE_INFINITY,
};

/** In pixels. A pointer that moves less than this between press and release has clicked. */
const DRAG_THRESHOLD = 4;

function jump(list: HTMLElement, offset: number): void {
  list.style.scrollBehavior = "auto";
  list.scrollTop = offset;
  list.style.scrollBehavior = getScrollBehavior();
}

/** The browser scrolls and snaps. This adds dragging, keys and one row per wheel notch, and reports the middle row. */
export function useWheelScroll(
  count: number,
  { rowHeight, initialIndex = 0, turnDuration, onChange, onSettle }: WheelScrollSettings,
) {
  const withinRows = (row: number) => Math.max(0, Math.min(count - 1, row));
  const ref = useRef<HTMLDivElement>(null);
  const [index, setIndex] = useState(withinRows(initialIndex));
  const latest = useRef(index);
  const isHeadingForRow = useRef(false);
  const glideFrame = useRef<number>(undefined);
  const drag = useRef<{ y: number; offset: number; hasMoved: boolean }>(null);

  const middleRow = (list: HTMLElement) => withinRows(Math.round(list.scrollTop / rowHeight));

  function choose(row: number) {
    if (row === latest.current) return;
    latest.current = row;
    setIndex(row);
    onChange(row);
  }

  function settle() {
    const list = ref.current;
    if (!list || drag.current?.hasMoved || glideFrame.current !== undefined) return;
    // `scrollend` of one movement can arrive after the next movement has begun.
    if (isHeadingForRow.current && middleRow(list) !== latest.current) {
      list.scrollTop = latest.current * rowHeight;
      return;
    }
    isHeadingForRow.current = false;
    list.style.scrollSnapType = "y mandatory";
    choose(middleRow(list));
    onSettle?.(latest.current);
  }

  /** Stops when the user starts to scroll. */
  function glide(list: HTMLElement, offset: number, duration: number) {
    const from = list.scrollTop;
    const start = performance.now();
    function step() {
      glideFrame.current = undefined;
      if (!isHeadingForRow.current || !list.isConnected) return;
      const remaining = Math.max(0, 1 - (performance.now() - start) / duration);
      jump(list, offset + (from - offset) * remaining ** 4);
      if (remaining > 0) glideFrame.current = requestAnimationFrame(step);
      else settle();
    }
    if (glideFrame.current !== undefined) cancelAnimationFrame(glideFrame.current);
    list.style.scrollSnapType = "none";
    step();
  }

  function turnTo(row: number) {
    const list = ref.current;
    if (!list) return;
    choose(withinRows(row));
    const offset = latest.current * rowHeight;
    const isThere = Math.abs(list.scrollTop - offset) < 1;
    isHeadingForRow.current = true;
    if (turnDuration && !isStill()) return glide(list, offset, turnDuration);
    list.scrollTop = offset;
    // Without any movement, the browser sends no `scrollend`.
    if (isThere) settle();
  }

  function endDrag(event: PointerEvent<HTMLElement>) {
    const hasMoved = drag.current?.hasMoved;
    drag.current = null;
    if (hasMoved) turnTo(middleRow(event.currentTarget));
  }

  useLayoutEffect(() => {
    if (!ref.current) return;
    ref.current.style.setProperty("--position", String(latest.current));
    jump(ref.current, latest.current * rowHeight);
  }, [rowHeight]);

  // One notch of a mouse wheel would scroll past several rows. The small steps of a trackpad are left to the browser.
  const onWheel = useEffectEvent((event: WheelEvent) => {
    if (!event.cancelable || Math.abs(event.deltaY) < rowHeight) {
      isHeadingForRow.current = false;
      return;
    }
    event.preventDefault();
    turnTo(latest.current + Math.sign(event.deltaY));
  });

  // Added by hand, because React's wheel listeners are passive and cannot prevent the scrolling.
  useEffect(() => {
    const list = ref.current;
    list?.addEventListener("wheel", onWheel, { passive: false });
    return () => list?.removeEventListener("wheel", onWheel);
  }, []);

  const listProperties = {
    ref,
    onScrollEnd: settle,
    onPointerUp: endDrag,
    onPointerCancel: endDrag,
    onScroll() {
      const list = ref.current;
      if (!list) return;
      list.style.setProperty("--position", String(list.scrollTop / rowHeight));
      if (!isHeadingForRow.current) choose(middleRow(list));
    },
    onKeyDown(event: KeyboardEvent) {
      const step = KEY_STEPS[event.key];
      if (step === undefined) return;
      event.preventDefault();
      turnTo(latest.current + step);
    },
    onPointerDown(event: PointerEvent<HTMLElement>) {
      if (event.pointerType === "touch") isHeadingForRow.current = false;
      else if (event.button === 0)
        drag.current = { y: event.clientY, offset: event.currentTarget.scrollTop, hasMoved: false };
    },
    onPointerMove(event: PointerEvent<HTMLElement>) {
      const list = event.currentTarget;
      if (!drag.current) return;
      // The button was released outside the list, before the list had captured the pointer.
      if (event.buttons === 0) return endDrag(event);
      const distance = drag.current.y - event.clientY;
      if (!drag.current.hasMoved) {
        if (Math.abs(distance) < DRAG_THRESHOLD) return;
        drag.current.hasMoved = true;
        isHeadingForRow.current = false;
        list.setPointerCapture(event.pointerId);
        list.style.scrollSnapType = "none";
      }
      jump(list, drag.current.offset + distance);
    },
  };

  return { index, turnTo, listProperties };
}
