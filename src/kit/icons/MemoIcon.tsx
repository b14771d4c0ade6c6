/*
 * Draws a note sheet with its lower right corner folded and two text lines.
 */
import { createIcon } from "./createIcon";

export const MemoIcon = createIcon(
  <path d="M20 14V6.5A2.5 2.5 0 0 0 17.5 4h-11A2.5 2.5 0 0 0 4 6.5v11A2.5 2.5 0 0 0 6.5 20H14l6-6h-4a2 2 0 0 0-2 2v4M8 9h8M8 12.5h3" />,
);
