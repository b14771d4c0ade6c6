/*
 * Draws a single check mark as one stroke of two segments.
 */
import { createIcon } from "./createIcon";

export const CheckIcon = createIcon(<path d="m5 12.5 4.5 4.5L19 7.5" />);
