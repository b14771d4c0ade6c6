/*
 * Draws the push pin crossed by a diagonal line, its outline left open at the lower right.
 */
import { createIcon } from "./createIcon";

export const UnpinIcon = createIcon(<path d="M9 4h6l-.5 6 3 3.5M14.5 15h-8v-1.5l3-3.5M12 15v5.5M4.5 5l15 15" />);
