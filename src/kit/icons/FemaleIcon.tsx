/*
 * Draws the female sign, a circle with a cross below it.
 */
import { createIcon } from "./createIcon";

export const FemaleIcon = createIcon(<path d="M12 14.5a5.5 5.5 0 1 0 0-11 5.5 5.5 0 0 0 0 11ZM12 14.5V21M9 18h6" />);
