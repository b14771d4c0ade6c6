/*
 * Draws a question mark in a circle; a tiny stroke is its dot.
 */
import { createIcon } from "./createIcon";

export const HelpIcon = createIcon(
  <>
    <circle cx="12" cy="12" r="9" />
    <path d="M9.5 9.5a2.5 2.5 0 1 1 3.6 2.2c-.7.4-1.1.9-1.1 1.7M12 16.8v.1" />
  </>,
);
