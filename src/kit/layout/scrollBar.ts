/**
 * The window's scroll bar: a thumb above the edge of the box that the pointer is on. The browser's own bars would take
 * room from what they scroll, which would then end before what stands above it, and move when a bar comes.
 */
import { Layer } from "@/kit/theme/tokens";

const LEAST_LENGTH = 40;

/** The nearest box around the element that can be scrolled up and down, unless it is meant to have no bar. */
function findScroller(element: EventTarget | null): Element | undefined {
  for (let box = element instanceof Element ? element : null; box; box = box.parentElement) {
    if (box.scrollHeight <= box.clientHeight) continue;
    const { overflowY, scrollbarWidth } = getComputedStyle(box);
    if (overflowY === "auto" || overflowY === "scroll") return scrollbarWidth === "none" ? undefined : box;
  }
  return undefined;
}

export function installScrollBar(): void {
  const thumb = document.createElement("div");
  thumb.className = "scroll-thumb";
  thumb.style.zIndex = String(Layer.modal + 1);
  let scroller: Element | undefined;
  /** Where the thumb is held, from its upper end. */
  let grip: number | undefined;

  /** How far the thumb and the content can move. */
  function measure(box: Element) {
    const length = Math.max(LEAST_LENGTH, box.clientHeight ** 2 / box.scrollHeight);
    return { length, way: box.clientHeight - length, scrollWay: box.scrollHeight - box.clientHeight };
  }

  function draw(): void {
    if (scroller && (!scroller.isConnected || scroller.scrollHeight <= scroller.clientHeight)) scroller = undefined;
    thumb.hidden = !scroller;
    if (!scroller) return;
    const { top, right } = scroller.getBoundingClientRect();
    const { length, way, scrollWay } = measure(scroller);
    thumb.style.height = `${length}px`;
    thumb.style.translate = `calc(${right}px - 100%) ${top + (way * scroller.scrollTop) / scrollWay}px`;
  }

  function follow({ target }: Event): void {
    if (target === thumb || grip !== undefined) return;
    scroller = findScroller(target);
    draw();
  }

  function drag({ clientY }: PointerEvent): void {
    if (!scroller || grip === undefined) return;
    const { way, scrollWay } = measure(scroller);
    scroller.scrollTop = ((clientY - grip - scroller.getBoundingClientRect().top) / way) * scrollWay;
  }

  function grab(event: PointerEvent): void {
    grip = event.clientY - thumb.getBoundingClientRect().top;
    thumb.setPointerCapture(event.pointerId);
  }

  function release(): void {
    grip = undefined;
  }

  document.body.append(thumb);
  draw();
  thumb.addEventListener("pointerdown", grab);
  thumb.addEventListener("pointermove", drag);
  thumb.addEventListener("lostpointercapture", release);
  // The keyboard stays where it is, and no menu takes the press for one beside it.
  thumb.addEventListener("mousedown", (event) => event.preventDefault());
  thumb.addEventListener("wheel", ({ deltaY }) => scroller?.scrollBy(0, deltaY), { passive: true });

  document.addEventListener("pointerover", follow, { capture: true, passive: true });
  document.documentElement.addEventListener("pointerleave", follow);
  document.addEventListener("scroll", ({ target }) => target === scroller && draw(), { capture: true, passive: true });
  for (const type of ["resize", "animationend", "transitionend"]) addEventListener(type, draw);
}
