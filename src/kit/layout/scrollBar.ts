/**
 * The window's scroll bar: a thumb above the edge of the box that the pointer is on. The browser's own bars would take
 * room from what they scroll, which would then end before what stands above it, and move when a bar comes.
 */
import { Layer } from "@/kit/theme/tokens";

const LEAST_LENGTH = 40;

/** What lies above the page. A thumb of the page stays under it. */
const RAISED = '[role="dialog"], [role="alertdialog"], [role="menu"]';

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
  let scroller: Element | undefined;
  /** Where the pointer has last moved the thumb, while it holds it. */
  let grip: number | undefined;

  /** How far the thumb and the content can move. */
  function measure(box: Element) {
    const { clientHeight } = box;
    // In a low text field, it must still have room to move.
    const length = Math.max(Math.min(LEAST_LENGTH, clientHeight / 2), clientHeight ** 2 / box.scrollHeight);
    return { length, way: clientHeight - length, scrollWay: box.scrollHeight - clientHeight };
  }

  function draw(): void {
    thumb.hidden = !scroller || scroller.scrollHeight <= scroller.clientHeight;
    if (!scroller || thumb.hidden) return;
    const { top, right } = scroller.getBoundingClientRect();
    const { length, way, scrollWay } = measure(scroller);
    thumb.style.height = `${length}px`;
    thumb.style.translate = `calc(${right}px - 100%) ${top + (way * scroller.scrollTop) / scrollWay}px`;
  }

  // The content can grow, and the box can go, without a move of the pointer.
  const sizes = new ResizeObserver(draw);

  function attach(box: Element | undefined): void {
    scroller = box;
    thumb.style.zIndex = String(Layer.modal + (box?.closest(RAISED) ? 1 : -1));
    sizes.disconnect();
    for (const part of box ? [box, ...box.children] : []) sizes.observe(part);
  }

  function follow({ target }: Event): void {
    if (target === thumb || grip !== undefined) return;
    const box = findScroller(target);
    if (box !== scroller) attach(box);
    draw();
  }

  /** While one types in a text field, or turns the wheel past its end, the pointer meets no other element. */
  function followScrolling(event: Event): void {
    const { target } = event;
    const isNear = (box: Element) => box.contains(scroller ?? null) || box.matches(":hover, textarea:focus");
    if (target === scroller) draw();
    else if (target instanceof Element && isNear(target)) follow(event);
  }

  /** The box hears of the press or the wheel as if the thumb were its own, and knows that it is the user who scrolls. */
  function tellBox({ type }: Event): void {
    scroller?.dispatchEvent(new Event(type));
  }

  function drag({ clientY }: PointerEvent): void {
    if (!scroller || grip === undefined) return;
    const { top, bottom } = scroller.getBoundingClientRect();
    const { way, scrollWay } = measure(scroller);
    const place = Math.min(Math.max(clientY, top), bottom);
    // By the difference: once older messages have come, the thumb's place under the pointer is one far above. Rows that
    // are taller than expected hold the thumb back, so it reaches the lower end with the pointer at the latest.
    const isAtEnd = clientY >= bottom - 1;
    const goal = isAtEnd ? scrollWay : scroller.scrollTop + ((place - grip) / way) * scrollWay;
    scroller.scrollTop = goal;
    const rest = goal - scroller.scrollTop;
    // The browser scrolls by whole pixels, so what is left of one counts at the next move. At an end, nothing is left.
    grip = Math.abs(rest) < 1 ? place - (rest / scrollWay) * way : place;
  }

  function grab(event: PointerEvent): void {
    grip = event.clientY;
    thumb.setPointerCapture(event.pointerId);
    tellBox(event);
  }

  function turn(event: WheelEvent): void {
    tellBox(event);
    scroller?.scrollBy(0, event.deltaY);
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
  thumb.addEventListener("wheel", turn, { passive: true });

  document.addEventListener("pointerover", follow, { capture: true, passive: true });
  document.documentElement.addEventListener("pointerleave", follow);
  document.addEventListener("scroll", followScrolling, { capture: true, passive: true });
  for (const type of ["resize", "animationend", "transitionend"]) addEventListener(type, draw);
}
