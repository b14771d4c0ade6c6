/*
 * Draws a clock whose rim is open where a pencil sits.
 */
import { createIcon } from "./createIcon";

export const ClockEditIcon = createIcon(
  <>
    <path d="M11 20.4A8.5 8.5 0 1 1 20.4 11" />
    <path d="M12 7.5V12l-2.5 1.7" />
    <path d="m14.5 20.5.6-2.7 4.3-4.3 2.1 2.1-4.3 4.3z" />
  </>,
);
