/*
 * Draws a bell outline with a short line beneath it.
 */
import { createIcon } from "./createIcon";

export const BellIcon = createIcon(
  <path d="M6.5 10.5a5.5 5.5 0 0 1 11 0c0 4 2 6.5 2 6.5h-15s2-2.5 2-6.5ZM10 20.5h4" />,
);
