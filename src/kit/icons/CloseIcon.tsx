/*
 * Draws a bare cross from two diagonals, without a circle.
 */
import { createIcon } from "./createIcon";

export const CloseIcon = createIcon(<path d="m6 6 12 12M18 6 6 18" />);
