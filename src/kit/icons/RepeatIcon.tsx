/*
 * Draws two bent arrows that form a loop, the upper pointing right and the lower left.
 */
import { createIcon } from "./createIcon";

export const RepeatIcon = createIcon(
  <path d="M4.5 12V10a3 3 0 0 1 3-3h12M16.5 4l3 3-3 3M19.5 12v2a3 3 0 0 1-3 3h-12M7.5 20l-3-3 3-3" />,
);
