/** A focus trap for dialogs: moves the focus in, keeps it there and gives it back. Only the top dialog gets Escape. */

const TABBABLE =
  'button, input, textarea, select, iframe, a[href], video[controls], [contenteditable="true"], [tabindex]';

/** The open dialogs, each with the elements that the focus may return to, best first. */
const openDialogs = new Map<HTMLElement, readonly HTMLElement[]>();

const precedes = (one: Node, other: Node) =>
  Boolean(one.compareDocumentPosition(other) & Node.DOCUMENT_POSITION_FOLLOWING);

/** The last one in the page, not the last opened: a lower modal whose code loads slowly appears after the one above. */
export const topDialog = () => [...openDialogs.keys()].sort((one, other) => (precedes(one, other) ? -1 : 1)).at(-1);

/** The element and its ancestors with `tabIndex={-1}`, innermost first: where the focus goes when it disappears. */
export function findRefuges(element: HTMLElement): HTMLElement[] {
  const around = element.parentElement?.closest<HTMLElement>('[tabindex="-1"]');
  return around ? [element, ...findRefuges(around)] : [element];
}

/** Includes the openers of the layer below. A menu that opens a dialog is gone afterwards, but its own opener is not. */
export function findOpeners(): readonly HTMLElement[] {
  const focused = document.activeElement;
  if (!(focused instanceof HTMLElement) || focused === document.body) return [];
  const ofLayerBelow = [...openDialogs].flatMap(([dialog, openers]) => (dialog.contains(focused) ? openers : []));
  return [...findRefuges(focused).filter((refuge) => !openDialogs.has(refuge)), ...ofLayerBelow];
}

function keepTabInside(dialog: HTMLElement, event: KeyboardEvent): void {
  const stops = [...dialog.querySelectorAll<HTMLElement>(TABBABLE)].filter(
    (stop) =>
      stop.tabIndex >= 0 &&
      !stop.matches(":disabled") &&
      !stop.closest("[inert]") &&
      stop.checkVisibility?.({ visibilityProperty: true }) !== false,
  );
  const focused = document.activeElement;
  const hasNextStop =
    focused &&
    dialog.contains(focused) &&
    stops.some((stop) => (event.shiftKey ? precedes(stop, focused) : precedes(focused, stop)));
  if (hasNextStop) return;
  event.preventDefault();
  (stops.at(event.shiftKey ? -1 : 0) ?? dialog).focus();
}

/** Focuses the element. Under a dialog, which keeps the focus, that happens when the dialog closes. */
export function focusWhenUncovered(element: HTMLElement): void {
  const top = topDialog();
  if (!top || top.contains(element)) element.focus({ preventScroll: true });
  else openDialogs.set(top, [element, ...(openDialogs.get(top) ?? [])]);
}

const firstFocusOf = (dialog: HTMLElement) => dialog.querySelector<HTMLElement>("[data-autofocus]") ?? dialog;

function giveFocusBack(openers: readonly HTMLElement[]): void {
  const top = topDialog();
  // If another layer has opened meanwhile, that one gives the focus back to these elements later.
  if (top)
    openDialogs.set(
      top,
      [...new Set([...(openDialogs.get(top) ?? []), ...openers])].filter((each) => each.isConnected),
    );
  if (document.activeElement !== document.body) return;
  const opener = openers.find((each) => each.isConnected && (!top || top.contains(each)));
  (opener ?? (top && firstFocusOf(top)))?.focus({ preventScroll: true });
}

/** Returns the function that releases the focus. */
export function holdFocus(dialog: HTMLElement, openers: readonly HTMLElement[], onEscape: () => void): () => void {
  function onKeyDown(event: KeyboardEvent) {
    // While a Korean syllable, for example, is being composed, Escape belongs to the input method.
    if (event.defaultPrevented || event.isComposing || topDialog() !== dialog || dialog.closest("[inert]")) return;
    if (event.key === "Tab") keepTabInside(dialog, event);
    if (event.key !== "Escape") return;
    event.preventDefault();
    if (!event.repeat) onEscape();
  }

  openDialogs.set(dialog, openers);
  document.addEventListener("keydown", onKeyDown);
  const top = topDialog();
  const focused = document.activeElement;
  if (top && !top.contains(focused)) {
    // A field with `autoFocus` that was mounted under another layer gets the focus when that layer closes.
    if (focused instanceof HTMLElement && dialog.contains(focused))
      openDialogs.set(top, [focused, ...(openDialogs.get(top) ?? [])]);
    firstFocusOf(top).focus({ preventScroll: true });
  }

  return () => {
    const returns = openDialogs.get(dialog) ?? [];
    openDialogs.delete(dialog);
    document.removeEventListener("keydown", onKeyDown);
    // Delayed, because the dialog is still in the page at this moment.
    queueMicrotask(() => giveFocusBack(returns));
  };
}
