/*
 * Draws an envelope: a rounded frame with a V-shaped flap line.
 */
import { createIcon } from "./createIcon";

export const MailIcon = createIcon(
  <path d="M5.5 5.5h13a2 2 0 0 1 2 2v9a2 2 0 0 1-2 2h-13a2 2 0 0 1-2-2v-9a2 2 0 0 1 2-2ZM4 7.5l8 5.5 8-5.5" />,
);
