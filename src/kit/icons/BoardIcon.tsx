/*
 * Draws a rounded square with three text lines, the last shorter.
 */
import { createIcon } from "./createIcon";

export const BoardIcon = createIcon(
  <>
    <rect x="4" y="4" width="16" height="16" rx="3" />
    <path d="M8 9h8M8 12.5h8M8 16h4" />
  </>,
);
