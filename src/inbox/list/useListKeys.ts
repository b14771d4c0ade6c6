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

/** The arrows move the highlight and stop at both ends. Enter and Space open the row. */
export function useListKeys({ count, index, onMove, onOpen }: ListKeys) {
  // Rows are opened when the key is released: a held Enter would otherwise continue in the chat's input and send its
  // draft. The press must have been here as well, because a release may belong to a press that closed a menu.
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
