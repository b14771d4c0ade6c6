/*
 * Draws an arrow with a shaft, its tip pointing left.
 */
import { createIcon } from "./createIcon";

export const ArrowLeftIcon = createIcon(<path d="M19 12H5M11 6l-6 6 6 6" />);
