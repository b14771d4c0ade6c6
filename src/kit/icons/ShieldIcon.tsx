/*
 * Draws a shield with a check mark inside it.
 */
import { createIcon } from "./createIcon";

export const ShieldIcon = createIcon(
  <path d="M12 3 5 5.8v5.7c0 4.3 2.7 7.6 7 9.5 4.3-1.9 7-5.2 7-9.5V5.8ZM9 11.8l2.2 2.2 3.8-4" />,
);
