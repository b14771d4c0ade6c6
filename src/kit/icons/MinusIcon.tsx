/*
 * Draws one horizontal line through the middle of the grid.
 */
import { createIcon } from "./createIcon";

export const MinusIcon = createIcon(<path d="M5 12h14" />);
