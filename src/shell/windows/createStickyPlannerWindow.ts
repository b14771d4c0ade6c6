import { Channel } from "@/bridge/Channel";
import type { StickyWindowParams } from "@/bridge/records";
import { openWindow } from "./openWindow";

const WIDTH = 275;
const HEIGHT = 305;

/** The page listens only once its root has mounted, which is after it has loaded. */
const PARAMETER_DELAY_MILLISECONDS = 500;

export function createStickyPlannerWindow(params: StickyWindowParams): void {
  const window = openWindow(
    {
      width: WIDTH,
      height: HEIGHT,
      minWidth: WIDTH,
      minHeight: HEIGHT,
      frame: false,
      // A double click on the head, by which the note is dragged, would blow it up to the whole screen.
      maximizable: false,
      transparent: true,
      hasShadow: false,
      skipTaskbar: true,
      title: "Sticky Planner",
    },
    `?${new URLSearchParams({ screenName: "planner", id: params.id })}`,
  );
  window.webContents.on("did-finish-load", () => {
    setTimeout(() => {
      if (!window.isDestroyed()) window.webContents.send(Channel.WINDOW_PARAMETER, params);
    }, PARAMETER_DELAY_MILLISECONDS);
  });
}
