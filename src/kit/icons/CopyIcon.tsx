/*
 * Draws a rounded square in front of another, which is partly hidden.
 */
import { createIcon } from "./createIcon";

export const CopyIcon = createIcon(
  <>
    <rect x="8.5" y="8.5" width="11.5" height="11.5" rx="2.5" />
    <path d="M15.5 5.5A2 2 0 0 0 13.5 4h-7A2.5 2.5 0 0 0 4 6.5v7a2 2 0 0 0 1.5 2" />
  </>,
);
