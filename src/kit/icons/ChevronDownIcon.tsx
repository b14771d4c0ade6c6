/*
 * Draws an arrowhead without a shaft, its tip pointing down.
 */
import { createIcon } from "./createIcon";

export const ChevronDownIcon = createIcon(<path d="m6 9.5 6 6 6-6" />);
