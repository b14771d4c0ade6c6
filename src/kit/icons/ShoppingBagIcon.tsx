/*
 * Draws a bag that widens downwards, with an arched handle over its upper edge.
 */
import { createIcon } from "./createIcon";

export const ShoppingBagIcon = createIcon(<path d="M5.5 8h13l1 12h-15ZM9 11V7a3 3 0 0 1 6 0v4" />);
