/*
 * Draws an arrow pointing left whose tail bends down on the right.
 */
import { createIcon } from "./createIcon";

export const ReplyIcon = createIcon(<path d="M9.5 6 4 11.5 9.5 17M4 11.5h9.5A6.5 6.5 0 0 1 20 18v.5" />);
