/*
 * Draws a circle crossed by a diagonal from the top left.
 */
import { createIcon } from "./createIcon";

export const BlockIcon = createIcon(<path d="M12 20.5a8.5 8.5 0 1 0 0-17 8.5 8.5 0 0 0 0 17ZM6 6l12 12" />);
