/*
 * Draws a picture frame, open where a plus sign sits.
 */
import { createIcon } from "./createIcon";

export const AddPictureIcon = createIcon(
  <>
    <path d="M12.5 5.5H6A2.5 2.5 0 0 0 3.5 8v9A2.5 2.5 0 0 0 6 19.5h11a2.5 2.5 0 0 0 2.5-2.5v-4.5" />
    <path d="m5 19 6.5-6.5 7 6.5M19 3v6M16 6h6" />
  </>,
);
