import { type RefObject, useEffect, useEffectEvent } from "react";
import type { ChatInputHandle } from "@/chat/input/ChatInput";
import { selectIsSearching } from "@/foundation/state/desktopSlice";
import { useAppSelector } from "@/foundation/state/storeHooks";
import { topDialog } from "@/kit/dialogs/holdFocus";

const TEXT_FIELDS = "input, textarea, select, [contenteditable]";

/** Keys with a longer name than one letter begin an accent or a syllable. Space belongs to what has the focus. */
function isTextKey(event: KeyboardEvent): boolean {
  const { key } = event;
  if (event.ctrlKey || event.metaKey) return event.getModifierState("AltGraph") || key.toLowerCase() === "v";
  return !event.altKey && key !== " " && (key.length === 1 || key === "Dead" || key === "Process");
}

/**
 * Focuses the message field when its chat gets the keyboard, and again at the first letter that is typed after a press
 * on something else.
 */
export function useFieldFocus(
  isActive: boolean,
  view: RefObject<HTMLElement | null>,
  input: RefObject<ChatInputHandle | null>,
): void {
  const isSearching = useAppSelector(selectIsSearching);

  // If a click gave this chat the focus, it may be in the search field or selecting a text, and must stay there.
  // biome-ignore lint/correctness/useExhaustiveDependencies: when search results close, the focus in them is lost
  useEffect(() => {
    if (isActive && !view.current?.contains(document.activeElement)) input.current?.focusInput();
  }, [isActive, isSearching]);

  const bringCaretBack = useEffectEvent((event: KeyboardEvent) => {
    const isInField = event.target instanceof Element && event.target.closest(TEXT_FIELDS);
    // The browser inserts the letter after the event, into whatever has the focus by then.
    if (!event.defaultPrevented && !isInField && !topDialog() && isTextKey(event)) input.current?.focusInput();
  });
  useEffect(() => {
    if (!isActive) return undefined;
    const onKeyDown = (event: KeyboardEvent) => bringCaretBack(event);
    addEventListener("keydown", onKeyDown);
    return () => removeEventListener("keydown", onKeyDown);
  }, [isActive]);
}
