/*
 * Draws a bare exclamation mark; a tiny stroke makes its dot.
 */
import { createIcon } from "./createIcon";

export const ExclamationIcon = createIcon(<path d="M12 5.5v8.5M12 18.3v.2" />);
