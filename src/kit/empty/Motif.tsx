/*
 * Holds the drawings for empty states as path data and renders the one that is named. Two helpers
 * build circles and rounded boxes as path strings, which the table joins with handwritten paths
 * into the three layers of `Drawing`. Later layers are painted over earlier ones, so the order
 * within an entry matters.
 */
import { Drawing, type Layers } from "./Drawing";

/**
 * Two half arcs, because an SVG arc that ends where it starts draws nothing. `circle(10, 8, 3.8)`
 * starts at 6.2, goes 7.6 to the right and 7.6 back. The path begins with an absolute move, so it
 * can be appended to another.
 */
const circle = (x: number, y: number, radius: number) =>
  `M${x - radius} ${y}a${radius} ${radius} 0 1 1 ${2 * radius} 0a${radius} ${radius} 0 1 1 ${-2 * radius} 0Z`;

/**
 * The corners take 1.5 at each end, so both sides must be at least 3 long. `box(3, 5, 18, 16)`
 * starts at 4.5, draws a top edge of 15 and ends its corner at 21, which is 3 + 18.
 */
const box = (x: number, y: number, width: number, height: number) =>
  `M${x + 1.5} ${y}h${width - 3}q1.5 0 1.5 1.5v${height - 3}q0 1.5-1.5 1.5h${3 - width}q-1.5 0-1.5-1.5v${3 - height}q0-1.5 1.5-1.5Z`;

const CALENDAR = box(3, 5, 18, 16);
/**
 * Follows the outline of `CALENDAR`, from 3 to 21 across and from 5 down, so the two must be
 * changed together.
 */
const CALENDAR_TOP = "M3 9.5v-3Q3 5 4.5 5h15Q21 5 21 6.5v3Z";
const CALENDAR_RINGS = "M8 3v3.5M16 3v3.5";
const SHEET = box(5, 3, 14, 18);
/**
 * Its lower part is covered by `FOLDER_FRONT`, which starts at 9.5 and is painted later.
 */
const FOLDER_BACK = "M2.5 19V6q0-1.5 1.5-1.5h5l2 2.5h9q1.5 0 1.5 1.5V19Z";
const FOLDER_FRONT = box(2.5, 9.5, 19, 11.5);
const PERSON = `${circle(10, 8, 3.8)}M3 21v-1q0-6 7-6t7 6v1Z`;

/**
 * `satisfies` checks that each entry has three layers and still keeps the exact keys, from which
 * `MotifName` is made.
 */
const MOTIFS = {
  parcel: ["M3.5 7.5 12 3l8.5 4.5v9L12 21l-8.5-4.5Z", "M12 12l8.5-4.5v9L12 21Z", "M3.5 7.5 12 12M7.7 5.3l8.6 4.4v3"],
  regulars: [PERSON, "M18.5 12.5c-6-3.5-2.5-7.5 0-4.7 2.5-2.8 6 1.2 0 4.7Z", ""],
  ticket: [
    "M2 6h20v4a2.5 2.5 0 0 0 0 5v4H2v-4a2.5 2.5 0 0 0 0-5Z",
    circle(12, 10.3, 1.2) + circle(16, 14.7, 1.2),
    "m16.5 9.5-5 6M7.5 8v1.5m0 2.2v1.6m0 2.2V17",
  ],
  history: [SHEET, circle(17, 16.5, 4.5), "M8 7.5h8M8 11h4M17 14v2.5l1.7 1.2"],
  booking: [CALENDAR, CALENDAR_TOP, `${CALENDAR_RINGS}M8.5 15l2.5 2.5 4.5-4.5`],
  following: [PERSON, circle(18, 16.5, 4), "M18 14.5v4m-2-2h4"],
  heart: ["M12 21C-4 11.5 5.5-.5 12 7c6.5-7.5 16 4.5 0 14Z", "M12 16.5c-6-3.5-2.5-7.5 0-4.7 2.5-2.8 6 1.2 0 4.7Z", ""],
  star: ["m12 2.5 3 6.2 6.7 1-4.9 4.7 1.2 6.7-6-3.2-6 3.2 1.2-6.7-4.9-4.7 6.7-1Z", circle(12, 12.7, 2.4), ""],
  gift: [
    "M4.5 11h15v10h-15Z",
    box(3, 7.5, 18, 4.5),
    "M12 21V7.5C6 8 6.5 2 9.5 3.2q2 1 2.5 4.3.5-3.3 2.5-4.3C17.5 2 18 8 12 7.5",
  ],
  opinion: [
    "M5 4h14q2 0 2 2v9.5q0 2-2 2h-8L7 21v-3.5H5q-2 0-2-2V6q0-2 2-2Z",
    "m12 6.5 1.3 2.7 3 .4-2.2 2.1.5 3-2.6-1.4-2.6 1.4.5-3-2.2-2.1 3-.4Z",
    "",
  ],
  results: [SHEET, circle(16, 15, 4), "M8 7.5h8M8 11h3M19 18l3 3"],
  menu: [SHEET, circle(9, 8, 1.2) + circle(9, 12, 1.2) + circle(9, 16, 1.2), "M12.5 8H16m-3.5 4H16m-3.5 4H16"],
  lock: [box(4.5, 10, 15, 11), circle(12, 14.5, 1.7), "M7.5 10V7.5a4.5 4.5 0 0 1 9 0V10M12 16.2V18"],
  post: [SHEET, box(8, 6, 8, 5.5), "M8 14.5h8m-8 3h5"],
  shop: [
    "M4.5 10h15v11h-15Z",
    "M4.5 4h15l2 5.5a3.17 2.5 0 0 1-6.33 0 3.17 2.5 0 0 1-6.34 0 3.17 2.5 0 0 1-6.33 0ZM10 21v-6h4v6Z",
    "M8.83 9.5 9.5 4m5.67 5.5L14.5 4",
  ],
  till: [box(4, 3, 16, 11) + box(3, 17, 18, 4), box(6.5, 5.5, 11, 6), "M10 14v3m4-3v3m-3.5 2h3"],
  map: ["m3 6 6-2 6 2.5 6-2V19l-6 2-6-2.5-6 2Z", "m9 4 6 2.5V21l-6-2.5Z", ""],
  place: ["M12 21.5C7 16.5 5 13 5 9.7a7 7 0 0 1 14 0c0 3.3-2 6.8-7 11.8Z", circle(12, 9.7, 3), ""],
  bag: ["M5.5 8h13l1.5 13H4Z", circle(12, 15.5, 3), "M8.5 10.5V6.5a3.5 3.5 0 0 1 7 0v4M12 14.3v2.4"],
  folder: [FOLDER_BACK, FOLDER_FRONT, "M9 15.2h.1m2.85 0h.1m2.85 0h.1"],
  memo: [FOLDER_BACK, FOLDER_FRONT, "M6.5 13.7h11m-11 3.3h7"],
  planner: [CALENDAR, CALENDAR_TOP, `${CALENDAR_RINGS}M7 13.5h1.5m2.75 0h1.5m2.75 0H17M7 17h1.5m2.75 0h1.5`],
  pictures: [box(2.5, 5, 19, 16), `M5 18.5l4.5-5 3 3 3.5-5 3 4v3Z${circle(8, 9.5, 1.5)}`, "M5.5 2.8h13"],
  search: [circle(10.5, 10.5, 7.5), circle(10.5, 10.5, 5.2), "m16 16 5 5M7.8 10a2.8 2.8 0 0 1 2.2-2.2"],
} satisfies Record<string, Layers>;

export type MotifName = keyof typeof MOTIFS;

export function Motif({ name }: { name: MotifName }) {
  return <Drawing layers={MOTIFS[name]} />;
}
