/*
 * Draws a pressable row: an optional label, then the chosen value or a placeholder, then a
 * chevron. It holds no state, so a press only calls `onPress`, and the text changes when the owner
 * renders another `value`. An empty `value` counts as none. `isDisable` both disables the press
 * and takes the chevron away.
 */
import type { CSSProperties } from "react";
import { DebouncedPressable } from "@/kit/buttons/DebouncedPressable";
import { RowChevron } from "@/kit/rows/RowChevron";
import { MyInputLabel } from "@/kit/text/MyInputLabel";
import { TextSm } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { FontSize, HOVER_TINT, INPUT_MIN_HEIGHT, Spacing } from "@/kit/theme/tokens";

const Row = styled(DebouncedPressable, {
  gap: Spacing.xxs,
  width: "100%",
  minHeight: INPUT_MIN_HEIGHT,
  paddingInline: Spacing.md,
  states: { hover: { backgroundColor: HOVER_TINT } },
});

interface SelectFieldRowProperties {
  label?: string;
  placeholder?: string;
  value?: string;
  /**
   * Reaches only the label, so it has no effect in a row without one.
   */
  isRequired?: boolean;
  isDisable?: boolean;
  onPress?(): void;
  style?: CSSProperties;
}

/**
 * Spreading splits by code points, so a surrogate pair is not cut in half. Up to 24 characters
 * pass unchanged. From 25 on, the first 22 and three dots make 25.
 */
function shorten(value: string): string {
  const characters = [...value];
  return characters.length < 25 ? value : `${characters.slice(0, 22).join("")}...`;
}

/** A field on one line whose value is chosen elsewhere. */
export function SelectFieldRow({
  label,
  placeholder,
  value,
  isRequired,
  isDisable,
  onPress,
  style,
}: SelectFieldRowProperties) {
  const { color } = useTheme();
  return (
    <Row disabled={isDisable} onPress={onPress} style={style}>
      {label && (
        <MyInputLabel
          isRequired={isRequired}
          numberOfLines={1}
          style={{ flex: 1, fontSize: FontSize.xs, fontWeight: 500 }}
        >
          {label}
        </MyInputLabel>
      )}
      <TextSm
        autolink={false}
        numberOfLines={1}
        style={{ flex: 1.3, textAlign: "right", color: color.text[value ? 80 : 60] }}
      >
        {value ? shorten(value) : placeholder}
      </TextSm>
      {!isDisable && <RowChevron />}
    </Row>
  );
}
