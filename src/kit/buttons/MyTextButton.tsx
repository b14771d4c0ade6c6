/*
 * Draws a button of text and icons in the secondary colour, with no fill or border of its own. It
 * lays out its content itself instead of using `ButtonFace`.
 */
import { TextMediumSmSecondary } from "@/kit/text/variants";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Radius, Spacing } from "@/kit/theme/tokens";
import type { TitledButtonProperties } from "./ButtonFace";
import { DebouncedOpacityPress } from "./DebouncedOpacityPress";

type MyTextButtonProperties = Omit<TitledButtonProperties, "titleColor" | "heightType" | "topComponent">;

export function MyTextButton({
  title,
  icon,
  iconRight,
  disable,
  style,
  styleTitle,
  ...button
}: MyTextButtonProperties) {
  const { secondary } = useTheme().color;
  // If `disable` is not given, a button without `onPress` is disabled. One that has only `onClick`
  // must therefore pass `disable` as false.
  return (
    <DebouncedOpacityPress
      {...button}
      disabled={disable ?? !button.onPress}
      style={{ gap: Spacing.xxs, minHeight: 28, borderRadius: Radius.xs, outlineOffset: 2, color: secondary, ...style }}
    >
      {icon}
      <TextMediumSmSecondary numberOfLines={1} style={styleTitle}>
        {title}
      </TextMediumSmSecondary>
      {iconRight}
    </DebouncedOpacityPress>
  );
}
