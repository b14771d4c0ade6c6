/*
 * Draws a head and shoulders in two theme colours; the root's fill is inherited by both shapes,
 * while the backdrop sets its own.
 */
import { useTheme } from "@/kit/theme/ThemeProvider";

/** Fills its parent, which also sets the rounded corners. */
export function DefaultAvatar() {
  const { color } = useTheme();
  return (
    <svg aria-hidden="true" viewBox="0 0 40 40" width="100%" height="100%" fill={color.interface[40]}>
      <rect width="40" height="40" fill={color.text[20]} />
      <circle cx="20" cy="15.5" r="6.5" />
      <path d="M8.5 31c0-4.4 5.2-7 11.5-7s11.5 2.6 11.5 7a2 2 0 0 1-2 2h-19a2 2 0 0 1-2-2Z" />
    </svg>
  );
}
