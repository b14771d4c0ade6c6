/*
 * Draws an upright ribbon with a notch in its lower edge.
 */
import { createIcon } from "./createIcon";

export const BookmarkIcon = createIcon(<path d="M6.5 20V6a2 2 0 0 1 2-2h7a2 2 0 0 1 2 2v14L12 16Z" />);
