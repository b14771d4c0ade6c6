import type { KeyboardEvent } from "react";
import type { ListEntry } from "./listEntries";

const TEXT_FIELD = 'textarea, input:not([type="checkbox"], [type="radio"])';
const CONTROL = ':is(button, input, a[href], [tabindex="0"]):not(:disabled)';

/** Returns the position of the entry that contains the element. */
export function entryIndexOf(target: EventTarget): number | undefined {
  const entry = target instanceof Element ? target.closest<HTMLElement>("[data-index]") : null;
  return entry ? Number(entry.dataset.index) : undefined;
}

/** Returns the position of the row that a key leads to. Most rows of a long list have no element to look for. */
export function findRowForKey<Row>(event: KeyboardEvent, entries: readonly ListEntry<Row>[]): number | undefined {
  const { key, target } = event;
  const from = entryIndexOf(target);
  if (from === undefined || event.defaultPrevented || event.altKey || event.ctrlKey || event.metaKey) return undefined;
  if (target instanceof Element && target.matches(TEXT_FIELD)) return undefined;

  let found = -1;
  if (key === "ArrowDown") found = entries.findIndex(({ kind }, index) => index > from && kind === "row");
  if (key === "ArrowUp") found = entries.findLastIndex(({ kind }, index) => index < from && kind === "row");
  if (key === "Home") found = entries.findIndex(({ kind }) => kind === "row");
  if (key === "End") found = entries.findLastIndex(({ kind }) => kind === "row");
  return found < 0 ? undefined : found;
}

/**
 * Stays in the column of `from` as far as the row has it. A row without a control takes the focus itself, so that the
 * walk can go on from it.
 */
export function focusRow(list: HTMLElement, index: number, from: EventTarget): void {
  const row = list.querySelector<HTMLElement>(`[data-index="${index}"]`);
  const column = from instanceof Element && from.closest<HTMLElement>("[data-column]")?.dataset.column;
  const cell = row?.querySelector(`[data-column="${column}"]`) ?? row;
  (cell?.querySelector<HTMLElement>(CONTROL) ?? row)?.focus({ preventScroll: true });
}
