/*
 * Draws a triangle pointing right, filled with the text colour instead of just outlined.
 */
import { createIcon } from "./createIcon";

export const PlayIcon = createIcon(<path d="M8.5 5.5v13l10-6.5Z" fill="currentColor" />);
