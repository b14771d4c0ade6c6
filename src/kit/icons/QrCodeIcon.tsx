/*
 * Draws three corner squares and a few loose marks; strokes 0.1 long appear as dots because the
 * svg rounds line ends.
 */
import { createIcon } from "./createIcon";

export const QrCodeIcon = createIcon(
  <>
    <rect x="3.5" y="3.5" width="6.5" height="6.5" rx="1.5" />
    <rect x="14" y="3.5" width="6.5" height="6.5" rx="1.5" />
    <rect x="3.5" y="14" width="6.5" height="6.5" rx="1.5" />
    <path d="M14 17v-3h3M20.5 14v.1M17.3 17.3v.1M14 20.5h.1M17.5 20.5h3v-3" />
  </>,
);
