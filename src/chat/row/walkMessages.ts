import type { KeyboardEvent } from "react";

/** The class of the button that opens a message's menu. */
export const MENU_BUTTON = "message-menu-button";

/** From anywhere in a row, the arrows lead to the menu button of the message above or below. */
export function walkMessages(event: KeyboardEvent<HTMLElement>): void {
  const { key, currentTarget: row } = event;
  if (key !== "ArrowUp" && key !== "ArrowDown") return;
  event.preventDefault();

  const buttons = [...(row.closest("ul")?.querySelectorAll<HTMLElement>(`.${MENU_BUTTON}`) ?? [])];
  const next =
    key === "ArrowUp"
      ? buttons.findLast((button) => row.compareDocumentPosition(button) === Node.DOCUMENT_POSITION_PRECEDING)
      : buttons.find((button) => row.compareDocumentPosition(button) === Node.DOCUMENT_POSITION_FOLLOWING);
  next?.focus({ preventScroll: true });
  next?.closest("article")?.scrollIntoView({ block: "nearest" });
}
