/*
 * Draws three centred lines that get shorter from top to bottom.
 */
import { createIcon } from "./createIcon";

export const FilterIcon = createIcon(<path d="M4 7h16M7 12h10M10 17h4" />);
