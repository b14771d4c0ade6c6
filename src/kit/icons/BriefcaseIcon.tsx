/*
 * Draws a case with a handle, a seam across and a short clasp.
 */
import { createIcon } from "./createIcon";

export const BriefcaseIcon = createIcon(
  <path d="M5.5 7.5h13a2 2 0 0 1 2 2v8a2 2 0 0 1-2 2h-13a2 2 0 0 1-2-2v-8a2 2 0 0 1 2-2ZM9 7.5V6a1.5 1.5 0 0 1 1.5-1.5h3A1.5 1.5 0 0 1 15 6v1.5M3.5 13h17M12 12v2.5" />,
);
