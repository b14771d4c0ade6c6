/*
 * Draws a round face with a smile and two short strokes for eyes.
 */
import { createIcon } from "./createIcon";

export const SmileIcon = createIcon(
  <>
    <circle cx="12" cy="12" r="8.5" />
    <path d="M8.5 14a4 4 0 0 0 7 0M9.3 9.5v.6M14.7 9.5v.6" />
  </>,
);
