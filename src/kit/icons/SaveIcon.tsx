/*
 * Draws a floppy disk with a cut corner, a shutter and a label.
 */
import { createIcon } from "./createIcon";

export const SaveIcon = createIcon(
  <path d="M5 4h11l4 4v11a1 1 0 0 1-1 1H5a1 1 0 0 1-1-1V5a1 1 0 0 1 1-1ZM8 4v4h6M8 20v-6h8v6" />,
);
