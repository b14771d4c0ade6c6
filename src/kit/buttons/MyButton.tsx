import type { CSSProperties } from "react";
import { MyErrorText } from "@/kit/text/MyErrorText";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import type { Theme } from "@/kit/theme/themes";
import { Radius, Spacing } from "@/kit/theme/tokens";
import { ButtonFace, splitFace, type TitledButtonProperties } from "./ButtonFace";
import { DebouncedPressable } from "./DebouncedPressable";

/** Darkens under the pointer. If it were dimmed like other pressables, its white title would be too faint to read. */
const Filled = styled(DebouncedPressable, {
  states: { hover: { boxShadow: "inset 0 0 0 100px rgba(20, 10, 50, 0.1)" }, active: { filter: "opacity(0.75)" } },
});

export interface MyButtonProperties extends TitledButtonProperties {
  color?: string;
  borderRadius?: number;
  /** Stands above the button. */
  errorMessage?: string;
  errorStyle?: CSSProperties;
  hasMargin?: boolean;
  /** `style` is that of the box around the button and its error. */
  styleButton?: CSSProperties;
  theme?: Theme;
}

export function MyButton(properties: MyButtonProperties) {
  const [face, others] = splitFace(properties);
  const {
    disable,
    color,
    titleColor,
    borderRadius = Radius.md,
    errorMessage,
    errorStyle,
    hasMargin,
    style,
    styleButton,
    theme,
    ...button
  } = others;
  const appTheme = useTheme();
  const colors = (theme ?? appTheme).color;
  return (
    <div style={{ minWidth: 0, paddingInline: hasMargin ? Spacing.md : undefined, ...style }}>
      <MyErrorText errorMessage={errorMessage} errorStyle={{ marginInline: 0, ...errorStyle }} />
      <Filled
        {...button}
        disabled={disable}
        style={{
          justifyContent: "center",
          width: "100%",
          height: face.heightType,
          paddingInline: Spacing.xxs,
          borderRadius,
          // Outside the button, since the focus ring has the same colour as the button's fill.
          outlineOffset: 2,
          backgroundColor: disable ? colors.interface[30] : (color ?? colors.primary),
          color: disable ? colors.text[60] : (titleColor ?? colors.primaryContrast),
          ...styleButton,
        }}
      >
        <ButtonFace {...face} />
      </Filled>
    </div>
  );
}
