/*
 * Draws a framed landscape: a rounded frame, a small sun and a mountain line.
 */
import { createIcon } from "./createIcon";

export const PictureIcon = createIcon(
  <>
    <rect x="3.5" y="4.5" width="17" height="15" rx="2.5" />
    <circle cx="9" cy="10" r="1.5" />
    <path d="m5.5 19 9.5-7.5 5.5 4.5" />
  </>,
);
