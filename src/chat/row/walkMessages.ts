/** Keyboard navigation of a list of messages: the arrows move between rows, and Tab enters in view and leaves the list. */
import type { FocusEvent, KeyboardEvent } from "react";

/** The class of the button that opens a message's menu. */
export const MENU_BUTTON = "message-menu-button";

const precedes = (one: Node, other: Node) =>
  Boolean(one.compareDocumentPosition(other) & Node.DOCUMENT_POSITION_FOLLOWING);

const stopsOf = (element: Element) =>
  [...element.querySelectorAll<HTMLElement>("button:enabled, [tabindex]")].filter((stop) => stop.tabIndex >= 0);

/** A message without a menu, such as a recalled one, gets the focus itself. */
const entryOf = (row: HTMLElement) => row.querySelector<HTMLElement>(`.${MENU_BUTTON}`) ?? row;

function focusRow(row: HTMLElement): void {
  const entry = entryOf(row);
  if (entry === row) {
    // Only meanwhile, because a press on the message would give it the focus, and the arrows would no longer scroll.
    row.tabIndex = -1;
    row.addEventListener("blur", () => row.removeAttribute("tabindex"), { once: true });
  }
  entry.focus({ preventScroll: true });
}

function moveToNeighbour(event: KeyboardEvent<HTMLElement>, list: Element): void {
  const rows = [...list.querySelectorAll("article")];
  if (event.key === "ArrowUp") rows.reverse();
  const next = rows[rows.indexOf(event.currentTarget) + 1];
  if (!next) return;
  event.preventDefault();
  focusRow(next);
  next.scrollIntoView({ block: "nearest" });
}

/** Moves the focus to the end of the list, so that the browser's own Tab step then leaves the list. */
function skipOtherRows({ target, currentTarget: row, shiftKey }: KeyboardEvent<HTMLElement>, list: Element): void {
  const end = shiftKey ? 0 : -1;
  const lastStop = stopsOf(row).at(end) ?? row;
  if (target === lastStop || (shiftKey && target === row)) stopsOf(list).at(end)?.focus({ preventScroll: true });
}

/**
 * Rows beyond the view are drawn, too, and Tab scrolls the reader away to the first or last of them. This leads the
 * focus to the next message in view instead. `place` is the scroll position before. A press is left alone: it would miss
 * what has moved away under the pointer.
 */
export function enterInView(
  { currentTarget: box, target, relatedTarget }: FocusEvent<HTMLElement>,
  place: number,
): void {
  const list = box.querySelector("ul");
  const comesFromRow = relatedTarget instanceof Node && list?.contains(relatedTarget);
  if (!list?.contains(target) || comesFromRow || !target.matches(":focus-visible")) return;

  const scrolledTo = box.scrollTop;
  box.scrollTop = place;
  const view = box.getBoundingClientRect();
  const { top, bottom } = target.getBoundingClientRect();
  const isAbove = bottom <= view.top;
  const inView = [...list.querySelectorAll("article")].filter((row) => {
    const edges = entryOf(row).getBoundingClientRect();
    return edges.top >= view.top && edges.bottom <= view.bottom;
  });
  const row = inView.at(isAbove ? 0 : -1);
  if (row && (isAbove || top >= view.bottom)) {
    focusRow(row);
    return;
  }
  box.scrollTop = scrolledTo;
  // Backwards, the first stop can be a receipt, which does not tell whose text it belongs to.
  const comesFromBelow = relatedTarget instanceof Node && precedes(box, relatedTarget);
  const ownRow = comesFromBelow && target.closest("article");
  if (ownRow) focusRow(ownRow);
}

/**
 * A `ref` for a row and for what has the focus in it. When that is removed by scrolling or by a jump, the list gets the
 * focus. When it is removed by a recall, the row keeps it, so that the recall is heard.
 */
export const keepFocusInList = (stop: HTMLElement | null) => () => {
  if (!stop?.contains(document.activeElement)) return;
  const row = stop.closest("article");
  const box = stop.closest<HTMLElement>("[role=region]");
  box?.focus({ preventScroll: true });
  // Afterwards, because the row itself may be removed in the same update.
  queueMicrotask(() => {
    if (row?.isConnected && document.activeElement === box) focusRow(row);
  });
};

export function walkMessages(event: KeyboardEvent<HTMLElement>): void {
  const list = event.currentTarget.closest("ul");
  if (!list) return;
  if (event.key === "Tab") skipOtherRows(event, list);
  else if (event.key === "ArrowUp" || event.key === "ArrowDown") moveToNeighbour(event, list);
}
