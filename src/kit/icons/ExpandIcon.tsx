/*
 * Draws two arrows pointing to the top right and bottom left.
 */
import { createIcon } from "./createIcon";

export const ExpandIcon = createIcon(<path d="M14 5h5v5M10 19H5v-5M19 5l-5.5 5.5M5 19l5.5-5.5" />);
