import { type RefObject, useEffect, useRef } from "react";

/** A list that is not laid out has no end in view. */
const showsEnd = (box: HTMLElement | null) =>
  !!box?.clientHeight && box.scrollHeight - box.scrollTop - box.clientHeight <= 2;

/**
 * Calls `askForMore` when the reader scrolls to the end, and when new rows leave the end in view: a list that does not
 * fill its box could never be scrolled. The latter happens once for each length, so an empty or failed page does not
 * set off a chain of requests. `askForMore` returns whether it asked. The result is the list's scroll handler.
 */
export function useEndReached(scroller: RefObject<HTMLElement | null>, rowCount: number, askForMore: () => boolean) {
  const wasAtEnd = useRef(false);
  const hasAsked = useRef({ rowCount, already: false });

  function ask() {
    if (rowCount > 0 && askForMore()) hasAsked.current.already = true;
  }

  useEffect(() => {
    if (hasAsked.current.rowCount !== rowCount) {
      hasAsked.current = { rowCount, already: false };
      wasAtEnd.current = false;
    }
    if (!hasAsked.current.already && showsEnd(scroller.current)) ask();
  });

  return () => {
    const isAtEnd = showsEnd(scroller.current);
    if (isAtEnd && !wasAtEnd.current) ask();
    wasAtEnd.current = isAtEnd;
  };
}
