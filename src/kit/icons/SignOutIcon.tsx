/*
 * Draws a door frame open on the right, with an arrow leaving through it.
 */
import { createIcon } from "./createIcon";

export const SignOutIcon = createIcon(
  <path d="M10 4H7a2.5 2.5 0 0 0-2.5 2.5v11A2.5 2.5 0 0 0 7 20h3M10 12h10M16 8l4 4-4 4" />,
);
