/*
 * Draws a line in a theme colour, lying or standing. Both forms are one element: the vertical one
 * hands its thickness over as a width through `style`, which is spread last and so wins.
 */
import type { CSSProperties } from "react";
import { useTheme } from "@/kit/theme/ThemeProvider";

/** Each value is a thickness in pixels. */
export enum SeparatorType {
  xxxs = 0.5,
  xxs = 1,
  xs = 2,
  xsm = 3,
  sm = 4,
  md = 8,
  lg = 16,
}

interface SeparatorProperties {
  type?: SeparatorType;
  color?: string;
  isDark?: boolean;
  style?: CSSProperties;
}

export function MySeparator({ type = SeparatorType.xxs, color, isDark, style }: SeparatorProperties) {
  const { line, lineDark } = useTheme().color;
  const backgroundColor = color ?? (isDark ? lineDark : line);
  return <div style={{ flex: "none", alignSelf: "stretch", height: type, backgroundColor, ...style }} />;
}

/**
 * `type` is not passed on, so `height: "auto"` must replace the default height of 1 for the line
 * to stretch.
 */
export function MyVerticalSeparator({ type = SeparatorType.xxs, style, ...line }: SeparatorProperties) {
  return <MySeparator {...line} style={{ width: type, height: "auto", ...style }} />;
}
