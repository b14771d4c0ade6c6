/*
 * Draws a map pin, pointed at the bottom, around a small circle.
 */
import { createIcon } from "./createIcon";

export const LocationIcon = createIcon(
  <path d="M12 21c4.5-4.2 7-7.7 7-11a7 7 0 0 0-14 0c0 3.3 2.5 6.8 7 11ZM12 12.5a2.5 2.5 0 1 0 0-5 2.5 2.5 0 0 0 0 5Z" />,
);
