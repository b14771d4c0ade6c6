/*
 * Draws an upright push pin with its needle pointing down.
 */
import { createIcon } from "./createIcon";

export const PinIcon = createIcon(<path d="M9 4h6l-.5 6 3 3.5v1.5h-11v-1.5l3-3.5ZM12 15v5.5" />);
