/*
 * Draws an arrowhead without a shaft, its tip pointing left.
 */
import { createIcon } from "./createIcon";

export const ChevronLeftIcon = createIcon(<path d="m14.5 6-6 6 6 6" />);
