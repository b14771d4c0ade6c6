/*
 * Draws a slanted paper clip as one unbroken line that winds inwards.
 */
import { createIcon } from "./createIcon";

export const PaperclipIcon = createIcon(
  <path d="m19.5 11.5-7.4 7.4a4.8 4.8 0 0 1-6.8-6.8l7.6-7.6a3.2 3.2 0 0 1 4.5 4.5l-7.5 7.5a1.6 1.6 0 0 1-2.3-2.3l6.9-6.9" />,
);
