/*
 * Draws a round clock face with two hands from its centre.
 */
import { createIcon } from "./createIcon";

export const ClockIcon = createIcon(
  <>
    <circle cx="12" cy="12" r="8.5" />
    <path d="M12 7.5V12l3 2" />
  </>,
);
