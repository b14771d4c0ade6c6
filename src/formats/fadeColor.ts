/** Returns a "#RRGGBB" colour with about a third of its opacity, and any other notation unchanged. */
export function fadeColor(color: string): string;
export function fadeColor(color: string | undefined): string | undefined;
export function fadeColor(color: string | undefined): string | undefined {
  return color && /^#[\da-f]{6}$/i.test(color) ? `${color}56` : color;
}
