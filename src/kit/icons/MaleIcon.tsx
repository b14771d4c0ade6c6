/*
 * Draws the male sign: a ring with an arrow to the upper right.
 */
import { createIcon } from "./createIcon";

export const MaleIcon = createIcon(
  <path d="M10 19.5a5.5 5.5 0 1 0 0-11 5.5 5.5 0 0 0 0 11ZM14 10l5.5-5.5M14.5 4.5h5v5" />,
);
