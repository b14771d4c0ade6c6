/*
 * Draws a small cross inside a circle, unlike the bare CloseIcon.
 */
import { createIcon } from "./createIcon";

export const ClearIcon = createIcon(
  <>
    <circle cx="12" cy="12" r="8.5" />
    <path d="m9.2 9.2 5.6 5.6M14.8 9.2l-5.6 5.6" />
  </>,
);
