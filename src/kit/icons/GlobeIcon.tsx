/*
 * Draws a globe with its equator and two curved meridians.
 */
import { createIcon } from "./createIcon";

export const GlobeIcon = createIcon(
  <>
    <circle cx="12" cy="12" r="8.5" />
    <path d="M3.5 12h17M12 3.5c-4.5 4.5-4.5 12.5 0 17 4.5-4.5 4.5-12.5 0-17Z" />
  </>,
);
