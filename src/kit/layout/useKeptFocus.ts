import { type RefObject, useEffect } from "react";
import { topDialog } from "@/kit/dialogs/holdFocus";

/** The element, and around it those that take the keyboard without being stops of Tab. Innermost first. */
function findRefuges(element: HTMLElement): HTMLElement[] {
  const around = element.parentElement?.closest<HTMLElement>('[tabindex="-1"]');
  return around ? [element, ...findRefuges(around)] : [element];
}

/**
 * When a control in the area goes with what it did (Delete, Accept), the keyboard stays in the nearest part around it
 * that has `tabIndex={-1}`, and does not start over at the top of the window.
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

    // No event tells of a removal. The whole page is watched, since a question or an overlay may have the keyboard at
    // that moment, and the rescue waits a frame for whoever knows a better place.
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
