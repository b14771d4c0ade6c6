/*
 * Draws two overlapping check marks, the second one cut short.
 */
import { createIcon } from "./createIcon";

export const DoubleCheckIcon = createIcon(<path d="m3 13 4 4 9-10M12.5 16.5l.5.5 8.5-10" />);
