/*
 * Draws an arrowhead without a shaft, its tip pointing right.
 */
import { createIcon } from "./createIcon";

export const ChevronRightIcon = createIcon(<path d="m9.5 6 6 6-6 6" />);
