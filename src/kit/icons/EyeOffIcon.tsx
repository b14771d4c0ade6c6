/*
 * Draws an eye whose outline is broken where a diagonal stroke crosses it.
 */
import { createIcon } from "./createIcon";

export const EyeOffIcon = createIcon(
  <path d="M10 5.7a9 9 0 0 1 2-.2c6 0 9.5 6.5 9.5 6.5a17 17 0 0 1-2.4 3.2M6.5 7.5C3.9 9.4 2.5 12 2.5 12S6 18.5 12 18.5a9 9 0 0 0 4.3-1.1M9.9 10a3 3 0 0 0 4.2 4.2M4 4l16 16" />,
);
