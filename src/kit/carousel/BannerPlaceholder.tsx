/*
 * Shows the general picture error view on a grey ground, which `style` can override.
 */
import type { CSSProperties } from "react";
import { ImageErrorView } from "@/kit/pictures/ImageErrorView";
import { useTheme } from "@/kit/theme/ThemeProvider";

export function BannerPlaceholder({ style }: { style?: CSSProperties }) {
  return <ImageErrorView style={{ backgroundColor: useTheme().color.interface[30], ...style }} />;
}
