/*
 * Draws a picture with the edge of another behind it.
 */
import { createIcon } from "./createIcon";

export const AlbumIcon = createIcon(
  <>
    <rect x="3.5" y="7.5" width="14" height="12" rx="2.5" />
    <path d="M7.5 4.5H18A2.5 2.5 0 0 1 20.5 7v8.5M5 19l7-6 5.5 4" />
  </>,
);
