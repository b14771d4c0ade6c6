/*
 * Draws a magnifying glass with its handle towards the lower right.
 */
import { createIcon } from "./createIcon";

export const SearchIcon = createIcon(<path d="M17 10.5a6.5 6.5 0 1 1-13 0 6.5 6.5 0 0 1 13 0Zm-1.8 4.7L20 20" />);
