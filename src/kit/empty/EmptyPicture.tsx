/*
 * Draws the decorative picture of an empty state, hidden from screen readers, with either a named
 * motif or a tray in its middle.
 */
import { onDemand } from "@/kit/onDemand";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Drawing, type Layers } from "./Drawing";
import type { MotifName } from "./Motif";

/**
 * Loaded only once a motif is drawn; the tray is defined here and needs no loading.
 */
const Motif = onDemand(() => import("./Motif"), "Motif");

const TRAY: Layers = [
  "M2.5 14 6 7.5h12l3.5 6.5v5h-19Z",
  "M2.5 14H8q.7 2.7 4 2.7t4-2.7h5.5v5q0 2-2 2h-15q-2 0-2-2Z",
  "M12 2v2.5M7.5 3l1 1.8m8-1.8-1 1.8",
];

/** All empty states share this backdrop; only the drawing in its middle differs. */
export function EmptyPicture({ motif }: { motif?: MotifName }) {
  // The 24-unit grid is scaled by 3.6 to 86.4, so a shift of 56.8 puts its middle at 100, half the
  // width.
  const { secondaryLight, primaryLight, priority } = useTheme().color;
  return (
    <svg aria-hidden="true" viewBox="0 0 200 140" width={200} height={140}>
      <circle cx="100" cy="70" r="64" fill={secondaryLight} />
      <ellipse cx="100" cy="113" rx="42" ry="4" fill={primaryLight} />
      <circle cx="27" cy="92" r="5" fill={primaryLight} />
      <circle cx="172" cy="100" r="3" fill={primaryLight} />
      <path d="M166 28v10m-5-5h10M35 38v6m-3-3h6" stroke={priority.dDayLight} strokeWidth="2" strokeLinecap="round" />
      <g transform="translate(56.8 26) scale(3.6)">{motif ? <Motif name={motif} /> : <Drawing layers={TRAY} />}</g>
    </svg>
  );
}
