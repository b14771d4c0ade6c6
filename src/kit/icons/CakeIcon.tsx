/*
 * Draws a cake with wavy icing and one candle, standing on a line.
 */
import { createIcon } from "./createIcon";

export const CakeIcon = createIcon(
  <>
    <path d="M5 20v-7a2 2 0 0 1 2-2h10a2 2 0 0 1 2 2v7M3.5 20h17M12 11V8M12 4.5v.5" />
    <path d="M5 15c1.2 1.3 2.3 1.3 3.5 0 1.2 1.3 2.3 1.3 3.5 0 1.2 1.3 2.3 1.3 3.5 0 1.2 1.3 2.3 1.3 3.5 0" />
  </>,
);
