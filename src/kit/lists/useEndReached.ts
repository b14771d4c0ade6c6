import { type RefObject, useEffect, useRef } from "react";

/** False for a list that is not laid out, as on a hidden screen. */
const showsEnd = (box: HTMLElement | null) =>
  !!box?.clientHeight && box.scrollHeight - box.scrollTop - box.clientHeight <= 2;

/**
 * Calls `askForMore` when the reader scrolls to the end, and also when new rows do not fill the box, because such a
 * list could never be scrolled. The latter happens once for each length, so that an empty or failed page does not cause
 * a chain of requests. `askForMore` returns whether it asked. Returns the list's scroll handler.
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
