import { type RefObject, useEffect } from "react";
import { findRefuges, topDialog } from "@/kit/dialogs/holdFocus";

/**
 * When a control in the area disappears after its own press (Delete, Accept), the focus moves to its nearest ancestor
 * with `tabIndex={-1}`, and does not start over at the top of the window.
 */
export function useKeptFocus(area: RefObject<HTMLElement | null>): void {
  useEffect(() => {
    const root = area.current;
    let refuges: HTMLElement[] = [];
    let frame = 0;

    function remember({ target }: FocusEvent): void {
      if (target instanceof HTMLElement) refuges = findRefuges(target);
    }

    function rescue(): void {
      if (refuges[0]?.isConnected || document.activeElement !== document.body) return;
      const reachable = topDialog() ?? document;
      refuges.find((refuge) => reachable.contains(refuge))?.focus({ preventScroll: true });
    }

    // No event reports a removal. The whole page is observed, because a dialog or an overlay may have the focus at that
    // moment. The focus is moved one frame later, so that other code can put it in a better place first.
    const observer = new MutationObserver(() => {
      if (refuges[0]?.isConnected !== false) return;
      cancelAnimationFrame(frame);
      frame = requestAnimationFrame(rescue);
    });
    observer.observe(document.body, { childList: true, subtree: true });
    root?.addEventListener("focusin", remember);
    return () => {
      observer.disconnect();
      cancelAnimationFrame(frame);
      root?.removeEventListener("focusin", remember);
    };
  }, [area]);
}
