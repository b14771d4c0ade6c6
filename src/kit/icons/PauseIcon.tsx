/*
 * Draws two upright bars, filled by overriding the `fill="none"` of the surrounding svg.
 */
import { createIcon } from "./createIcon";

export const PauseIcon = createIcon(<path d="M7.5 6h2v12h-2ZM14.5 6h2v12h-2Z" fill="currentColor" />);
