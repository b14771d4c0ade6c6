import { type ComponentProps, useEffect, useImperativeHandle, useRef } from "react";

/**
 * Lets the wheel turn the row up to its end, also without a shift key. A row that only comes by under the resting
 * pointer, while the page around it scrolls, lets the page go on. Returns the function that ends this.
 */
function turnByWheel(row: HTMLElement): () => void {
  const listening = new AbortController();
  const { signal } = listening;
  let isPointedAt = false;
  const watchPointer = ({ type }: PointerEvent) => {
    isPointedAt = type === "pointermove";
  };
  row.addEventListener("pointermove", watchPointer, { signal });
  row.addEventListener("pointerleave", watchPointer, { signal });

  function turn(event: WheelEvent) {
    if (!isPointedAt || event.ctrlKey || Math.abs(event.deltaX) > Math.abs(event.deltaY)) return;
    const before = row.scrollLeft;
    row.scrollLeft += event.deltaY;
    if (row.scrollLeft !== before) event.preventDefault();
  }
  // Not by React, whose wheel listeners cannot keep the page from scrolling as well.
  row.addEventListener("wheel", turn, { passive: false, signal });
  return () => listening.abort();
}

/**
 * A row that scrolls sideways by wheel, touch or the keys of its entries. It has no scroll bar: an edge behind which
 * there is more fades.
 */
export function ScrollRow({ as = "div", ref, className = "", ...row }: ComponentProps<"div"> & { as?: "div" | "ul" }) {
  // Both elements take the same attributes.
  const Element = as as "div";
  const element = useRef<HTMLDivElement>(null);
  useImperativeHandle(ref, () => element.current as HTMLDivElement, []);
  useEffect(() => (element.current ? turnByWheel(element.current) : undefined), []);
  return <Element {...row} ref={element} className={`scroll-row ${className}`} />;
}
