/*
 * Draws a round head above an open curve for the shoulders.
 */
import { createIcon } from "./createIcon";

export const PersonIcon = createIcon(
  <path d="M12 11.5a3.75 3.75 0 1 0 0-7.5 3.75 3.75 0 0 0 0 7.5ZM4.5 20c.6-3.4 3.6-5.3 7.5-5.3s6.9 1.9 7.5 5.3" />,
);
