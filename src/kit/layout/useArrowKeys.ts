import { type KeyboardEvent, useCallback } from "react";

const STEP_KEYS = { vertical: ["ArrowUp", "ArrowDown"], horizontal: ["ArrowLeft", "ArrowRight"] } as const;

interface ArrowKeyOptions {
  /** Selects the entries inside the list. */
  items?: string;
  orientation?: keyof typeof STEP_KEYS;
  /** From the last entry on to the first, as in a menu. */
  wraps?: boolean;
}

/**
 * Gives the `onKeyDown` of a list whose entries can take the focus: the arrows, Home and End move it among them.
 * From a search field inside the same element, the down arrow leads to the first entry.
 */
export function useArrowKeys({ items = "button", orientation = "vertical", wraps = false }: ArrowKeyOptions = {}) {
  return useCallback(
    (event: KeyboardEvent<HTMLElement>) => {
      const { key, target } = event;
      const [previous, next] = STEP_KEYS[orientation];
      if (![previous, next, "Home", "End"].includes(key) || !(target instanceof Element)) return;
      if (event.defaultPrevented || event.nativeEvent.isComposing || event.altKey || event.ctrlKey || event.metaKey)
        return;
      if (target.matches("textarea, select") || (target.matches("input") && key !== "ArrowDown")) return;

      const entries = [...event.currentTarget.querySelectorAll<HTMLElement>(items)].filter(
        (entry) => !entry.matches(":disabled"),
      );
      const last = entries.length - 1;
      const current = entries.findLastIndex((entry) => entry.contains(target));
      let wanted = key === "Home" ? 0 : last;
      if (key === next) wanted = current < last ? current + 1 : wraps ? 0 : last;
      if (key === previous) wanted = current > 0 ? current - 1 : wraps ? last : 0;
      event.preventDefault();
      entries[wanted]?.focus();
    },
    [items, orientation, wraps],
  );
}
