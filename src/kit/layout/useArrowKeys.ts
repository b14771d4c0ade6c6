import { type KeyboardEvent, useCallback } from "react";

function stepOf(
  key: string,
  orientation: "vertical" | "horizontal",
  columns: number,
  right: number,
): number | undefined {
  const across = orientation === "horizontal" || columns > 1 ? { ArrowLeft: -right, ArrowRight: right } : {};
  const down = orientation === "vertical" ? { ArrowUp: -columns, ArrowDown: columns } : {};
  const steps: Record<string, number | undefined> = { ...across, ...down, Home: -Infinity, End: Infinity };
  return steps[key];
}

/** Skips disabled entries, but counts them, since they take up a place in a grid. */
function findEntry(entries: readonly HTMLElement[], from: number, step: number, wraps: boolean) {
  const enabled = entries.filter((entry) => !entry.matches(":disabled"));
  if (!Number.isFinite(step)) return enabled.at(step < 0 ? 0 : -1);
  for (let index = from + step; index >= 0 && index < entries.length; index += step) {
    if (!entries[index]?.matches(":disabled")) return entries[index];
  }
  if (wraps) return enabled.at(step < 0 ? -1 : 0);
  return from < 0 ? enabled[0] : undefined;
}

interface ArrowKeyOptions {
  /** Selects the entries inside the list. */
  items?: string;
  orientation?: "vertical" | "horizontal";
  /** From the last entry on to the first, as in a menu. */
  wraps?: boolean;
  /** The number of columns of a grid, in which all four arrows move the focus. */
  columns?: number;
}

/**
 * Gives the `onKeyDown` of a list whose entries can take the focus: the arrows, Home and End move it among them.
 * From a search field inside the same element, the down arrow leads to the first entry.
 */
export function useArrowKeys({
  items = "button",
  orientation = "vertical",
  wraps = false,
  columns = 1,
}: ArrowKeyOptions = {}) {
  return useCallback(
    (event: KeyboardEvent<HTMLElement>) => {
      const { key, target } = event;
      const step = stepOf(key, orientation, columns, event.currentTarget.dir === "rtl" ? -1 : 1);
      if (step === undefined || !(target instanceof Element)) return;
      if (event.defaultPrevented || event.nativeEvent.isComposing || event.altKey || event.ctrlKey || event.metaKey)
        return;
      if (target.matches("textarea, select") || (target.matches("input") && key !== "ArrowDown")) return;

      const entries = [...event.currentTarget.querySelectorAll<HTMLElement>(items)];
      event.preventDefault();
      findEntry(
        entries,
        entries.findLastIndex((entry) => entry.contains(target)),
        step,
        wraps,
      )?.focus();
    },
    [items, orientation, wraps, columns],
  );
}
