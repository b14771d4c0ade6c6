/*
 * Renders a switch with an optional label on either side. It keeps no state: a press calls
 * `onToggle` with the opposite of `isOn`, and the new `isOn` then moves the knob and recolours the
 * track. The colours are settled in steps, from the caller's value to the theme or a constant, and
 * the disabled colours are derived from the result. Track and knob share `animationSpeed`, so they
 * change together.
 */
import { type CSSProperties, type ReactNode, useId } from "react";
import { DebouncedOpacityPress } from "@/kit/buttons/DebouncedOpacityPress";
import { RowView } from "@/kit/layout/views";
import { TextSm } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import type { Theme } from "@/kit/theme/themes";
import { Spacing } from "@/kit/theme/tokens";

const OFF_COLOR = "#A6A6AA";
/**
 * Two hex digits for alpha, 128 of 255, about half. Appended to a six-digit colour they make an
 * eight-digit one: "#A6A6AA" becomes "#A6A6AA80".
 */
const HALF_OPACITY = "80";

const Track = styled(DebouncedOpacityPress, {
  flex: "none",
  width: 45,
  height: 24,
  borderRadius: 20,
  outlineOffset: 2,
});

/**
 * The knob is 20 px wide in a 45 px track. At 2 px it leaves a 2 px gap on the left, and at 23 px
 * the same gap on the right, since 45 - 20 - 23 = 2. A change to either width has to change the 23
 * too.
 */
const Knob = styled.span<{ $isOn: boolean }>(({ $isOn }) => ({
  display: "grid",
  placeItems: "center",
  width: 20,
  height: 20,
  borderRadius: "50%",

  boxShadow: "0 2px 2.5px rgba(0, 0, 0, 0.2)",
  translate: $isOn ? "23px" : "2px",
}));

interface MySwitchProperties {
  isOn?: boolean;
  onToggle?(isOn: boolean): void;
  disabled?: boolean;
  label?: string;
  /** For a switch without a visible label. */
  "aria-label"?: string;
  /**
   * A right label is shown even with a `leftComponent`; a left label is not.
   */
  labelPosition?: "left" | "right";
  labelStyle?: CSSProperties;
  leftIcon?: ReactNode;
  /** Replaces the left label and its icon. */
  leftComponent?: ReactNode;
  /** Drawn in the knob. */
  icon?: ReactNode;
  style?: CSSProperties;
  theme?: Theme;
  /**
   * Give it as "#RRGGBB" unless `onDisableColor` is given too, because the alpha digits are
   * appended to this string. The same holds for `offColor` and `offDisableColor`.
   */
  onColor?: string;
  onDisableColor?: string;
  offColor?: string;
  offDisableColor?: string;
  circleColor?: string;
  /** Milliseconds. */
  animationSpeed?: number;
  /**
   * Spread after the computed background, so it can replace the colour, the disabled one included.
   */
  trackOnStyle?: CSSProperties;
  trackOffStyle?: CSSProperties;
}

/** A controlled switch: it moves only when its owner changes `isOn`. */
export function MySwitch({ isOn = false, labelPosition = "left", disabled, ...control }: MySwitchProperties) {
  // Ties the visible label to the button, so a click on the label works the switch.
  const id = useId();
  const appTheme = useTheme();
  const { onColor = (control.theme ?? appTheme).color.primary, offColor = OFF_COLOR } = control;
  // Has to follow the line above, whose settled colours serve as the defaults here. A caller who
  // changes just `onColor` gets a matching disabled colour.
  const { onDisableColor = onColor + HALF_OPACITY, offDisableColor = offColor + HALF_OPACITY } = control;
  const { circleColor = "white", animationSpeed = 300 } = control;
  const track = isOn
    ? { backgroundColor: disabled ? onDisableColor : onColor, ...control.trackOnStyle }
    : { backgroundColor: disabled ? offDisableColor : offColor, ...control.trackOffStyle };
  const knob = {
    backgroundColor: circleColor,
    transition: `translate ${animationSpeed}ms`,
    animation: `leave-start ${animationSpeed}ms`,
  };
  // Built once and placed on one side below. It stretches to fill the row, which pushes the switch
  // to the opposite edge.
  const label = control.label && (
    <TextSm as="label" htmlFor={id} style={{ flex: 1, ...control.labelStyle }}>
      {control.label}
    </TextSm>
  );
  return (
    <RowView style={{ alignItems: "center", gap: Spacing.xs, paddingInline: Spacing.md, ...control.style }}>
      {control.leftComponent ?? control.leftIcon}
      {!control.leftComponent && labelPosition === "left" && label}
      <Track
        id={id}
        role="switch"
        aria-checked={isOn}
        aria-label={control["aria-label"] ?? control.label}
        disabled={disabled}
        style={{ transition: `background-color ${animationSpeed}ms, opacity 120ms`, ...track }}
        onPress={() => control.onToggle?.(!isOn)}
      >
        <Knob $isOn={isOn} style={knob}>
          {control.icon}
        </Knob>
      </Track>
      {labelPosition === "right" && label}
    </RowView>
  );
}
