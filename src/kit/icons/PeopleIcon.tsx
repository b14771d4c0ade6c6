/*
 * Draws one whole figure and, to its right, the partial outline of a second.
 */
import { createIcon } from "./createIcon";

export const PeopleIcon = createIcon(
  <path d="M9.5 11.5a3.25 3.25 0 1 0 0-6.5 3.25 3.25 0 0 0 0 6.5ZM3 19.5c.5-3.2 3.1-5 6.5-5s6 1.8 6.5 5M16 5.3a3.2 3.2 0 0 1 0 5.9M18.3 15c1.5.9 2.4 2.4 2.7 4.5" />,
);
