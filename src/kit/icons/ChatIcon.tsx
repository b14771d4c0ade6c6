/*
 * Draws a speech bubble, tail at the lower left, holding two lines.
 */
import { createIcon } from "./createIcon";

export const ChatIcon = createIcon(
  <path d="M7 4h10a4 4 0 0 1 4 4v5a4 4 0 0 1-4 4h-5l-5 3.8V17a4 4 0 0 1-4-4V8a4 4 0 0 1 4-4ZM8 9h8M8 12.5h5" />,
);
