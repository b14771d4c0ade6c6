/*
 * Draws a written character with a capital A at its lower right.
 */
import { createIcon } from "./createIcon";

export const TranslateIcon = createIcon(
  <path d="M3.5 6.5h9M8 4.5v2M10.5 6.5c-.5 3.5-3 6-6.5 7.5M5.5 9.5c1 2 3 3.5 5 4.5M12.5 20l4-9.5 4 9.5M14 17h5" />,
);
