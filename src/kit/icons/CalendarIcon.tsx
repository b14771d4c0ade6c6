/*
 * Draws a calendar sheet with a header line and two rings.
 */
import { createIcon } from "./createIcon";

export const CalendarIcon = createIcon(
  <>
    <rect x="4" y="5.5" width="16" height="15" rx="2.5" />
    <path d="M4 10.5h16M8.5 3.5v4M15.5 3.5v4" />
  </>,
);
