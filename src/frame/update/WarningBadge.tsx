/**
 * Draws an exclamation mark in a triangle on a disc. All shapes use the 48-unit viewBox, so size
 * scales them together, and the mark repeats the disc's colour.
 */
interface WarningBadgeProperties {
  size: number;
  color: string;
  signColor: string;
}

export function WarningBadge({ size, color, signColor }: WarningBadgeProperties) {
  return (
    <svg aria-hidden="true" viewBox="0 0 48 48" width={size} height={size} strokeLinecap="round">
      <circle cx="24" cy="24" r="24" fill={color} />
      <path d="M24 13.5 34.5 31.5h-21Z" fill={signColor} stroke={signColor} strokeWidth="4" strokeLinejoin="round" />
      <path d="M24 19v6M24 29.2v.1" stroke={color} strokeWidth="2.6" />
    </svg>
  );
}
