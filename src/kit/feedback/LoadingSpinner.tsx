/*
 * Draws a turning ring of dots that grow around the circle, in the given colour or the theme's
 * primary one.
 */
import { type CSSProperties, useContext } from "react";
import { ThemeContext } from "@/kit/theme/ThemeProvider";
import { lightTheme } from "@/kit/theme/themes";
import { useTranslator } from "@/locales/translator";

/**
 * Eight dots at 45 degrees close the circle, so another count needs another angle. The radii must
 * differ, because they are also the React keys.
 */
const DOT_RADII = [1.5, 1.9, 2.3, 2.7, 3.1, 3.5, 3.9, 4.3];

interface LoadingSpinnerProperties {
  color?: string;
  size?: number;
  style?: CSSProperties;
}

export function LoadingSpinner({ color, size = 44, style }: LoadingSpinnerProperties) {
  // Without a provider around it, the spinner still gets a colour.
  const theme = useContext(ThemeContext)?.theme ?? lightTheme;
  const { t } = useTranslator();
  return (
    <svg
      role="progressbar"
      aria-label={t("title_app_loading")}
      viewBox="-22 -22 44 44"
      width={size}
      height={size}
      fill={color ?? theme.color.primary}
      style={{ animation: "spin 1.5s linear infinite", ...style }}
    >
      {DOT_RADII.map((radius, index) => (
        <circle key={radius} r={radius} cy={-16} transform={`rotate(${index * 45})`} />
      ))}
    </svg>
  );
}
