/*
 * Draws an arrow pointing down into a tray open at the top.
 */
import { createIcon } from "./createIcon";

export const DownloadIcon = createIcon(
  <path d="M12 4v11m-4.5-4.5L12 15l4.5-4.5M5 16v3a1 1 0 0 0 1 1h12a1 1 0 0 0 1-1v-3" />,
);
