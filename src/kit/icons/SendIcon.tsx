/*
 * Draws a paper plane pointing right, with a short fold line inside.
 */
import { createIcon } from "./createIcon";

export const SendIcon = createIcon(<path d="M20.5 12 4.5 4.5 7 12l-2.5 7.5zM7 12h6" />);
