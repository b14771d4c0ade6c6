/*
 * Draws an arrow rising out of a tray that is open at the top.
 */
import { createIcon } from "./createIcon";

export const ShareIcon = createIcon(
  <path d="M12 14.5V4M8 7.5l4-4 4 4M5 12.5V18a2 2 0 0 0 2 2h10a2 2 0 0 0 2-2v-5.5" />,
);
