/*
 * Draws a tall block with windows and a lower wing.
 */
import { createIcon } from "./createIcon";

export const BuildingIcon = createIcon(<path d="M5 20V4h10v16M15 10h4v10M3 20h18M8.5 8h3M8.5 12h3M8.5 16h3" />);
