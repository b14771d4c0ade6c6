/*
 * Draws a lower-case i in a circle, dotted by a tiny stroke.
 */
import { createIcon } from "./createIcon";

export const InfoIcon = createIcon(
  <>
    <circle cx="12" cy="12" r="9" />
    <path d="M12 11v5.5M12 7.6v.1" />
  </>,
);
