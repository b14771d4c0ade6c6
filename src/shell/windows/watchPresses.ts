import type { WebContents } from "electron";

/** A link opens at once after its press; this leaves room for a busy machine. */
const PRESS_LIFE_MILLISECONDS = 2000;

/**
 * Electron has no pop-up blocker and does not say whether a user gesture caused a request. The returned function tells
 * whether the user has just pressed something in an embedded frame; each press counts once.
 */
export function watchPresses(contents: WebContents): () => boolean {
  let pressedAt = Number.NEGATIVE_INFINITY;
  const note = () => {
    pressedAt = performance.now();
  };
  const forget = () => {
    pressedAt = Number.NEGATIVE_INFINITY;
  };
  // Unlike "input-event", these two also come for frames in other processes.
  contents.on("before-mouse-event", (_event, { type }) => type === "mouseUp" && note());
  contents.on("before-input-event", (_event, { type, key }) => {
    if (type === "keyDown" && (key === "Enter" || key === " ")) note();
  });
  // A frame must not use the press by which the user opened it.
  contents.on("did-frame-navigate", forget);

  return () => {
    const isPressed = performance.now() - pressedAt < PRESS_LIFE_MILLISECONDS && Boolean(contents.focusedFrame?.parent);
    forget();
    return isPressed;
  };
}
