/*
 * Draws a closed folder with its tab at the top left.
 */
import { createIcon } from "./createIcon";

export const FolderIcon = createIcon(
  <path d="M3.5 7a2 2 0 0 1 2-2h4l2 2.5h7a2 2 0 0 1 2 2V17a2 2 0 0 1-2 2h-13a2 2 0 0 1-2-2Z" />,
);
