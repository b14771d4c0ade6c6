import { useTheme } from "@/kit/theme/ThemeProvider";

/** Three paths on a 24 px grid: a white body, a tinted part on it, and lines over both. */
export type Layers = readonly [body: string, tinted: string, lines: string];

export function Drawing({ layers: [body, tinted, lines] }: { layers: Layers }) {
  const { color } = useTheme();
  return (
    <g stroke={color.primary} strokeWidth={0.6} strokeLinecap="round" strokeLinejoin="round">
      <path d={body} fill={color.background.primary} />
      <path d={tinted} fill={color.primaryLight} />
      <path d={lines} fill="none" />
    </g>
  );
}
