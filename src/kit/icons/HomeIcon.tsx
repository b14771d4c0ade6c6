/*
 * Draws a house whose doorway is part of the single outline.
 */
import { createIcon } from "./createIcon";

export const HomeIcon = createIcon(<path d="M4 10.5 12 4l8 6.5V20h-5.5v-5.5h-5V20H4Z" />);
