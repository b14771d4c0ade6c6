/*
 * Draws a telephone handset as one closed outline.
 */
import { createIcon } from "./createIcon";

export const PhoneIcon = createIcon(
  <path d="M6 4h3l1.5 4.5-2 1.5a11 11 0 0 0 5.5 5.5l1.5-2L20 15v3a2 2 0 0 1-2 2A14 14 0 0 1 4 6a2 2 0 0 1 2-2Z" />,
);
