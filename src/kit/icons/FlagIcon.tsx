/*
 * Draws a pole and a flag with a notched outer edge.
 */
import { createIcon } from "./createIcon";

export const FlagIcon = createIcon(<path d="M6 21V4M6 5h12.5l-2.5 4 2.5 4H6" />);
