/** Drawings of the quick reactions, because a system may have no emoji font, or only a black-and-white one. */
import type { ReactNode } from "react";
import type { QUICK_REACTIONS } from "@/messaging";

const YELLOW = "#FFCB3D";
const INK = "#5C3A0E";

/**
 * The drawings share a view box of 32 by 32. A radius of 15 around its middle leaves one unit free
 * at the edge.
 */
const face = (fill: string) => <circle cx="16" cy="16" r="15" fill={fill} />;

/**
 * One path can hold several separate strokes, because each "m" or "M" lifts the pen. Without
 * fill="none", open curves such as a mouth would be filled as areas.
 */
const lines = (path: string, stroke = INK, strokeWidth = 2) => (
  <path d={path} fill="none" strokeLinecap="round" strokeLinejoin="round" {...{ stroke, strokeWidth }} />
);

/**
 * The eyes lie 5 units to either side of the middle, 16. The height counts downwards, so 17 is
 * lower than 15.5.
 */
const eyes = (height: number) => (
  <g fill={INK}>
    <ellipse cx="11" cy={height} rx="1.7" ry="2.2" />
    <ellipse cx="21" cy={height} rx="1.7" ry="2.2" />
  </g>
);

/**
 * The keys come from the type of QUICK_REACTIONS, so that list and these drawings have to change
 * together. The heart's key has no variation selector, as the lookup removes it first. Within a
 * drawing, later shapes cover earlier ones.
 */
const DRAWINGS: Record<(typeof QUICK_REACTIONS)[number], ReactNode> = {
  "👍": (
    <>
      <path
        d="M9 15c3-2 5.5-6 6-11 .3-3 5.5-2.5 5.5 2.5 0 2-.5 4-1.2 6H27c3.5 0 3.8 4 1.5 4.8 1.7 1.2 1.2 3.8-.8 4.2 1.2 1.5.3 3.6-1.4 3.9.7 2-.6 3.6-2.8 3.6H16c-3 0-4.5-1.5-7-1.5z"
        fill={YELLOW}
        stroke="#E09A12"
        strokeLinejoin="round"
      />
      {lines("M24 17.3h4M23.5 21.5h4M23 25.4h3", "#E09A12", 1)}
      <rect x="2" y="13.5" width="7.5" height="16" rx="2" fill="#5B8DEF" />
    </>
  ),
  "❤": (
    <path
      d="M16 29C8 23 1.5 18 1.5 11a7.7 7.7 0 0 1 14.5-3.5A7.7 7.7 0 0 1 30.5 11c0 7-6.5 12-14.5 18z"
      fill="#F0384A"
    />
  ),
  "😆": (
    <>
      {face(YELLOW)}
      {lines("m8 9.5 5 2.5-5 2.5m16-5L19 12l5 2.5")}
      <path d="M7.5 18h17a8.5 9 0 0 1-17 0z" fill={INK} />
      <path d="M11 25.2c2-3.5 8-3.5 10 0a8 8 0 0 1-10 0z" fill="#FF7A7A" />
    </>
  ),
  "😊": (
    <>
      {face(YELLOW)}
      <g fill="#FF9670">
        <circle cx="6.5" cy="18" r="3" />
        <circle cx="25.5" cy="18" r="3" />
      </g>
      {lines("M8 13.5q2.75-4.5 5.5 0m5 0q2.75-4.5 5.5 0M10.5 21q5.5 6 11 0")}
    </>
  ),
  "😥": (
    <>
      {face(YELLOW)}
      {eyes(15.5)}
      {lines("M7.5 11q3.5 0 5.5-2.5M24.5 11Q21 11 19 8.5M12 24q4-3.5 8 0")}
      <path d="M5.5 17c2 3 4 5.5 4 7.8a4 4 0 0 1-8 0c0-2.3 2-4.8 4-7.8z" fill="#4AA8F5" />
    </>
  ),
  "😡": (
    <>
      {face("#F4623F")}
      {eyes(17)}
      {lines("m7.5 11 6 3m11-3-6 3M11.5 25q4.5-4.5 9 0")}
    </>
  ),
};

/**
 * An own-property check keeps inherited names such as "toString" from counting as drawings, and
 * its type predicate allows the lookup below.
 */
const isDrawn = (emoji: string): emoji is keyof typeof DRAWINGS => Object.hasOwn(DRAWINGS, emoji);

/** Other emoji, which can come from other devices, are drawn with the system's fonts. */
export function ReactionEmoji({ emoji, size }: { emoji: string; size: number }) {
  // The service uses the heart without a variation selector, but also accepts one with it.
  const plain = emoji.replace(/\uFE0F$/, "");
  // The text keeps the emoji as it came, selector included, since that asks the font for the
  // coloured form. A size of 20 gives letters of 17 pixels.
  if (!isDrawn(plain)) return <span style={{ fontSize: size * 0.85, lineHeight: 1 }}>{emoji}</span>;
  return (
    <svg role="img" aria-label={emoji} viewBox="0 0 32 32" width={size} height={size}>
      {DRAWINGS[plain]}
    </svg>
  );
}
