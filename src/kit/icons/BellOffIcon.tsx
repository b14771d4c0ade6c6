/*
 * Draws a bell with gaps where a diagonal crosses it.
 */
import { createIcon } from "./createIcon";

export const BellOffIcon = createIcon(
  <path d="M9.5 5.6a5.5 5.5 0 0 1 8 4.9c0 1.3.2 2.4.5 3.4M16.5 17h-12s2-2.5 2-6.5c0-1 .2-1.9.7-2.7M10 20.5h4M4 4.5l16 16" />,
);
