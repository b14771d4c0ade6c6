/*
 * Draws a camera body with a raised top and a round lens.
 */
import { createIcon } from "./createIcon";

export const CameraIcon = createIcon(
  <>
    <path d="M4 9.5a2 2 0 0 1 2-2h2l1.5-2.5h5L16 7.5h2a2 2 0 0 1 2 2V17a2 2 0 0 1-2 2H6a2 2 0 0 1-2-2Z" />
    <circle cx="12" cy="13" r="3" />
  </>,
);
