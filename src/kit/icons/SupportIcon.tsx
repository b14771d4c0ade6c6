/*
 * Draws a headset: a band, two ear pieces and a microphone arm that starts at the right one.
 */
import { createIcon } from "./createIcon";

export const SupportIcon = createIcon(
  <>
    <path d="M5 13v-1.5a7 7 0 0 1 14 0V13M19 17c0 2.2-2.5 3.5-6 3.5" />
    <rect x="3.5" y="12" width="4" height="5.5" rx="1.5" />
    <rect x="16.5" y="12" width="4" height="5.5" rx="1.5" />
  </>,
);
