/*
 * Draws a crown with three points above a narrower base.
 */
import { createIcon } from "./createIcon";

export const CrownIcon = createIcon(<path d="m4 8 4.5 4L12 5.5l3.5 6.5L20 8l-1.5 10h-13Z" />);
