/** Keyboard navigation of a list of messages: the arrows move between rows, and Tab leaves the list. */
import type { KeyboardEvent } from "react";

/** The class of the button that opens a message's menu. */
export const MENU_BUTTON = "message-menu-button";

const stopsOf = (element: Element) =>
  [...element.querySelectorAll<HTMLElement>("button:enabled, [tabindex]")].filter((stop) => stop.tabIndex >= 0);

const entryOf = (row: Element) => row.querySelector<HTMLElement>(`.${MENU_BUTTON}`) ?? stopsOf(row).at(-1);

function moveToNeighbour(event: KeyboardEvent<HTMLElement>, list: Element): void {
  const rows = [...list.querySelectorAll("article")];
  if (event.key === "ArrowUp") rows.reverse();
  const next = rows.slice(rows.indexOf(event.currentTarget) + 1).find(entryOf);
  if (!next) return;
  event.preventDefault();
  entryOf(next)?.focus({ preventScroll: true });
  next.scrollIntoView({ block: "nearest" });
}

/** Moves the focus to the end of the list, so that the browser's own Tab step then leaves the list. */
function skipOtherRows({ target, currentTarget: row, shiftKey }: KeyboardEvent<HTMLElement>, list: Element): void {
  const end = shiftKey ? 0 : -1;
  if (target === stopsOf(row).at(end)) stopsOf(list).at(end)?.focus({ preventScroll: true });
}

/**
 * A `ref` for the menu button. When the focused button is removed by a recall or by scrolling, the list gets the focus.
 */
export const keepFocusInList = (button: HTMLElement | null) => () => {
  if (button === document.activeElement) button?.closest<HTMLElement>("[role=region]")?.focus({ preventScroll: true });
};

export function walkMessages(event: KeyboardEvent<HTMLElement>): void {
  const list = event.currentTarget.closest("ul");
  if (!list) return;
  if (event.key === "Tab") skipOtherRows(event, list);
  else if (event.key === "ArrowUp" || event.key === "ArrowDown") moveToNeighbour(event, list);
}
