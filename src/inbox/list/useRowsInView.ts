import { useLayoutEffect, useState } from "react";
import { flushSync } from "react-dom";

const OVERSCAN = 5;

/**
 * Returns the indexes of the rows in and near view. All rows have the same height, so a division is enough, and the
 * code of a virtual list that measures need not be loaded at the start.
 */
export function useRowsInView(scroller: HTMLElement, rowHeight: number, count: number): number[] {
  const [top, setTop] = useState(0);
  const [fitting, setFitting] = useState(() => Math.ceil(innerHeight / rowHeight));

  useLayoutEffect(() => {
    // Synchronous, because fast scrolling would otherwise show a frame without rows.
    const follow = () => flushSync(() => setTop(Math.floor(scroller.scrollTop / rowHeight)));
    const fit = () => setFitting(Math.ceil(innerHeight / rowHeight));
    scroller.addEventListener("scroll", follow);
    window.addEventListener("resize", fit);
    return () => {
      scroller.removeEventListener("scroll", follow);
      window.removeEventListener("resize", fit);
    };
  }, [scroller, rowHeight]);

  // If the list has become shorter, the browser corrects the scroll position only after it was drawn.
  const first = Math.min(top, Math.max(count - fitting, 0));
  const start = Math.max(first - OVERSCAN, 0);
  const end = Math.min(first + fitting + 1 + Math.min(first, OVERSCAN), count);
  return Array.from({ length: end - start }, (_, offset) => start + offset);
}
