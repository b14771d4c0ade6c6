/** Icons that are only used for topics. */
import { createIcon } from "@/kit/icons/createIcon";

export const HeartIcon = createIcon(
  <path d="M12 20s-8-4.7-8-10.5A4.3 4.3 0 0 1 12 7.3a4.3 4.3 0 0 1 8 2.2C20 15.3 12 20 12 20Z" />,
);
/**
 * The three `h.01` segments are almost without length: they show as dots of paint only when
 * stroked with round caps.
 */
export const PaletteIcon = createIcon(
  <path d="M12 3a9 9 0 0 0 0 18c2.5 0 1.3-2.6 2-4s7 1 7-5a9 9 0 0 0-9-9ZM7.5 12h.01M9.5 8h.01M14.5 7.5h.01" />,
);
export const MortarboardIcon = createIcon(<path d="m2 9.5 10-4.5 10 4.5-10 4.500ZM6 11.5V16c3 2.7 9 2.7 12 0v-4.5" />);
export const ShuttlecockIcon = createIcon(
  <path d="M9 17a3 3.5 0 0 0 6 0ZM9 17 5 5l4.5 1L12 3.5 14.5 6 19 5l-4 12M11 17 9.5 6M13 17l1.5-11" />,
);
/**
 * The circle is drawn as two half arcs, from 3,12 to 21,12 and back, because an SVG arc that ends
 * where it starts draws nothing.
 */
export const TennisBallIcon = createIcon(
  <path d="M3 12a9 9 0 1 0 18 0 9 9 0 1 0-18 0M5.6 5.6a9 9 0 0 1 0 12.8M18.4 5.6a9 9 0 0 0 0 12.8" />,
);
export const PaddleIcon = createIcon(<path d="M8 13a7 7 0 1 1 3 3l-5 5-3-3ZM7.3 8.5l8.2 8.2M20 20.5h.01" />);
/**
 * The wheels have a radius of 3.5 around 5.5,16 and 18.5,16, and the frame's lines begin at these
 * centres.
 */
export const BicycleIcon = createIcon(
  <path d="M2 16a3.5 3.5 0 1 0 7 0 3.5 3.5 0 1 0-7 0M15 16a3.5 3.5 0 1 0 7 0 3.5 3.5 0 1 0-7 0M5.5 16 9 10h7.500L12 16 8 7.5H6.5M18.5 16 15 6h2.5" />,
);
export const RunnerIcon = createIcon(
  <path d="M13.5 4.5a1.5 1.5 0 1 0 3 0 1.5 1.5 0 1 0-3 0M6 11l3-3 4.5 1 2 3H19M13.5 9 11 14l4 2.5V21M11 14l-2 4H4.5" />,
);
/**
 * Each of the five short lines starts at a corner of the pentagon, so move both together.
 */
export const FootballIcon = createIcon(
  <path d="M3 12a9 9 0 1 0 18 0 9 9 0 1 0-18 0M12 8l3.8 2.8-1.4 4.4H9.6l-1.4-4.400ZM12 8V3M15.8 10.8l4.7-1.6M14.4 15.2l2.9 4M9.6 15.2l-2.9 4M8.2 10.8 3.5 9.2" />,
);
/**
 * After the circle the pen is back at 3,12, so `h18` draws the line across the middle.
 */
export const BasketballIcon = createIcon(
  <path d="M3 12a9 9 0 1 0 18 0 9 9 0 1 0-18 0h18M12 3v18M5.6 5.6a9 9 0 0 1 0 12.8M18.4 5.6a9 9 0 0 0 0 12.8" />,
);
export const FishIcon = createIcon(<path d="M3 8c5 12 14 10 18 4-4-6-13-8-18 4ZM16.5 11h.01" />);
