import { useLayoutEffect, useState } from "react";
import { flushSync } from "react-dom";

const OVERSCAN = 5;

/**
 * The indexes of the rows in and near view. All are equally high, so this is a division, which spares the start the
 * code of a list that measures.
 */
export function useRowsInView(scroller: HTMLElement, rowHeight: number, count: number): number[] {
  const [top, setTop] = useState(0);
  const [fitting, setFitting] = useState(() => Math.ceil(innerHeight / rowHeight));

  useLayoutEffect(() => {
    // At once, or a fast scroll would show a frame without rows.
    const follow = () => flushSync(() => setTop(Math.floor(scroller.scrollTop / rowHeight)));
    const fit = () => setFitting(Math.ceil(innerHeight / rowHeight));
    scroller.addEventListener("scroll", follow);
    window.addEventListener("resize", fit);
    return () => {
      scroller.removeEventListener("scroll", follow);
      window.removeEventListener("resize", fit);
    };
  }, [scroller, rowHeight]);

  // A list that has become shorter scrolls back only after it has been drawn.
  const first = Math.min(top, Math.max(count - fitting, 0));
  const start = Math.max(first - OVERSCAN, 0);
  const end = Math.min(first + fitting + 1 + Math.min(first, OVERSCAN), count);
  return Array.from({ length: end - start }, (_, offset) => start + offset);
}
