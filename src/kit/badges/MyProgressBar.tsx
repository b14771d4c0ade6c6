import type { CSSProperties } from "react";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

interface MyProgressBarProperties {
  /** From 0 to 1. */
  progress?: number;
  width?: CSSProperties["width"];
  height?: number;
  /** Grey, for work that is paused. */
  isDisabled?: boolean;
  /** For a picture or a coloured bubble, where the bar takes the colour of the text. */
  isOnColour?: boolean;
}

export function MyProgressBar({
  progress,
  width = "100%",
  height = Spacing.xxs,
  isDisabled,
  isOnColour,
}: MyProgressBarProperties) {
  const { color } = useTheme();
  const { t } = useTranslator();
  // `progress` may be NaN, when a caller has divided 0 done by a total of 0.
  const percent = Math.min(Math.max(progress || 0, 0), 1) * 100;
  const shape = { height, borderRadius: height / 2 };
  const activeFill = isOnColour ? "currentColor" : color.primary;
  const fill = isDisabled ? color.interface[60] : activeFill;
  const track = isOnColour ? "color-mix(in srgb, currentColor 30%, transparent)" : color.interface[30];
  return (
    <div
      role="progressbar"
      aria-label={t("title_app_loading")}
      aria-valuenow={Math.round(percent)}
      style={{ ...shape, width, overflow: "hidden", backgroundColor: track }}
    >
      <div style={{ ...shape, width: `${percent}%`, backgroundColor: fill, transition: "width 150ms linear" }} />
    </div>
  );
}
