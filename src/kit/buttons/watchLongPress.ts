import type { PointerEvent as ReactPointerEvent } from "react";

/** In pixels. Somebody who moves the pointer further than this is dragging or selecting text. */
const STILL_DISTANCE = 6;

/** Listens for one turn only: the click after a long press comes together with the release, or not at all. */
function swallowClickOfRelease(): void {
  const swallow = (click: Event) => {
    click.preventDefault();
    click.stopPropagation();
  };
  addEventListener("click", swallow, true);
  setTimeout(() => removeEventListener("click", swallow, true));
}

/** For `onPointerDown`: calls `onLongPress` when the main button is held still. The release then causes no click. */
export function watchLongPress(
  down: ReactPointerEvent,
  onLongPress: (() => void) | undefined,
  milliseconds = 350,
): void {
  if (!onLongPress || down.button !== 0) return;
  const { currentTarget, clientX, clientY } = down;
  let hasFired = false;
  const timer = setTimeout(() => {
    hasFired = currentTarget.isConnected;
    if (hasFired) onLongPress();
  }, milliseconds);

  function move(event: PointerEvent) {
    if (Math.hypot(event.clientX - clientX, event.clientY - clientY) > STILL_DISTANCE) clearTimeout(timer);
  }
  function release() {
    clearTimeout(timer);
    if (hasFired) swallowClickOfRelease();
    removeEventListener("pointermove", move, true);
    removeEventListener("pointerup", release, true);
    removeEventListener("pointercancel", release, true);
  }
  addEventListener("pointermove", move, true);
  addEventListener("pointerup", release, true);
  addEventListener("pointercancel", release, true);
}
