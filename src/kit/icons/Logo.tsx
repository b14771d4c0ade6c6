/*
 * Draws the logo as an inline SVG that scales from a 64-unit grid to the requested size.
 */
import { lightTheme } from "@/kit/theme/themes";

/**
 * Read once from the light theme when the module loads, so switching themes leaves these colours
 * alone.
 */
const { primary, primaryContrast } = lightTheme.color;

/** A quill on the brand's purple, the same in every theme. */
export function Logo({ size = 64 }: { size?: number }) {
  // Hidden from screen readers, so a button that holds only this needs its own label.
  return (
    <svg aria-hidden="true" viewBox="0 0 64 64" width={size} height={size} fill="none" strokeLinecap="round">
      <rect width="64" height="64" rx="16" fill={primary} />
      <path
        d="M50 12C33 13 20.5 23 20.5 42.5c8.5.5 15-1.7 19.5-6.3l-5.5-1.4c4.7-.5 8.2-1.9 10.3-4.6C48 25.3 49.4 19 50 12Z"
        fill={primaryContrast}
      />
      <path d="M22.5 40.5C27 33 32.5 26.5 39.5 21.5" stroke={primary} strokeWidth="2" />
      <path d="M21.5 41.5 16 51" stroke={primaryContrast} strokeWidth="3" />
      <path d="M24 51h16" stroke={primaryContrast} strokeWidth="3" opacity="0.55" />
    </svg>
  );
}
