/*
 * Draws a slanted pencil, with a short line across its upper end.
 */
import { createIcon } from "./createIcon";

export const PencilIcon = createIcon(<path d="m4.5 19.5 1-4.5L16 4.5a2.5 2.5 0 0 1 3.5 3.5L9 18.5ZM14 6.5l3.5 3.5" />);
