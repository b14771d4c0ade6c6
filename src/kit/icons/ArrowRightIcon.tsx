/*
 * Draws an arrow with a shaft, its tip pointing right.
 */
import { createIcon } from "./createIcon";

export const ArrowRightIcon = createIcon(<path d="M5 12h14m-6-6 6 6-6 6" />);
