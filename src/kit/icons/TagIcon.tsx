/*
 * Draws a price tag whose hole is a 0.01 long stroke, visible as a dot through the round line
 * ends.
 */
import { createIcon } from "./createIcon";

export const TagIcon = createIcon(<path d="M4 4h7.5l8.5 8.5-7.5 7.5L4 11.5ZM8.5 8.5h.01" />);
