import { type BrowserWindow, screen } from "electron";

/** On Linux the title bar comes on top of a window's height. */
const TITLE_BAR_HEIGHT = 40;

/**
 * Cuts a size down to the display of that window, or to the primary one. On a small laptop the chat's input would
 * otherwise lie below the screen's edge, in a window that cannot be made lower.
 */
export function fitToScreen(width: number, height: number, window?: BrowserWindow): [width: number, height: number] {
  const { workAreaSize } = window ? screen.getDisplayMatching(window.getBounds()) : screen.getPrimaryDisplay();
  return [Math.min(width, workAreaSize.width), Math.min(height, workAreaSize.height - TITLE_BAR_HEIGHT)];
}

/**
 * Gives the window this size on its display. Electron would leave it in its place, from which a wider one can reach
 * past the screen's edge. Wayland places windows by itself.
 */
export function resizeOnScreen(window: BrowserWindow, width: number, height: number): void {
  const bounds = window.getBounds();
  const { workArea } = screen.getDisplayMatching(bounds);
  const within = (place: number, start: number, room: number) => Math.max(start, Math.min(place, start + room));
  window.setBounds({
    x: within(bounds.x, workArea.x, workArea.width - width),
    y: within(bounds.y, workArea.y, workArea.height - height),
    width,
    height,
  });
}
