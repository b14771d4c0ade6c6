/*
 * Draws three dots in a row, which look solid because the 1.8 stroke reaches the centre of a 0.9
 * radius.
 */
import { createIcon } from "./createIcon";

export const MoreIcon = createIcon(
  <>
    <circle cx="5.5" cy="12" r="0.9" />
    <circle cx="12" cy="12" r="0.9" />
    <circle cx="18.5" cy="12" r="0.9" />
  </>,
);
