import { type KeyboardEvent, useRef } from "react";

const PAGE = 10;

const STEPS: Partial<Record<string, number>> = {
  ArrowDown: 1,
  ArrowRight: 1,
  ArrowUp: -1,
  ArrowLeft: -1,
  PageDown: PAGE,
  PageUp: -PAGE,
  Home: -Infinity,
  End: Infinity,
};

interface ListKeys {
  count: number;
  /** -1 while no row is highlighted. */
  index: number;
  onMove(index: number): void;
  onOpen(): void;
}

/** The arrows move the highlight and stop at the ends; Enter and Space open. */
export function useListKeys({ count, index, onMove, onOpen }: ListKeys) {
  // Opened on release, or a key that is held would go on in the chat's input and send the draft that waits there.
  // The release alone does not count: it may end a press that closed a menu.
  const pressed = useRef("");

  return {
    onKeyDown(event: KeyboardEvent) {
      if (event.altKey || event.ctrlKey || event.metaKey) return;
      const step = STEPS[event.key];
      const opens = event.key === "Enter" || event.key === " ";
      if (step || opens) event.preventDefault();
      if (step && count > 0) onMove(Math.max(0, Math.min(count - 1, index + step)));
      if (opens && !event.repeat) pressed.current = event.key;
    },
    onKeyUp(event: KeyboardEvent) {
      if (event.key !== pressed.current) return;
      pressed.current = "";
      onOpen();
    },
  };
}
