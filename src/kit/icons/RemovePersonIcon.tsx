/*
 * Draws a person with a minus sign to the right of the head.
 */
import { createIcon } from "./createIcon";

export const RemovePersonIcon = createIcon(
  <path d="M10 11.5a3.5 3.5 0 1 0 0-7 3.5 3.5 0 0 0 0 7ZM3 20c.6-3.4 3.4-5.3 7-5.3s6.4 1.9 7 5.3M16.5 10.5h5" />,
);
