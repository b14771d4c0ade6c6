/*
 * Draws a round button with a priority's letter in the given colours, and passes other button
 * attributes, such as `role` or `tabIndex`, through to the element.
 */
import type { ComponentProps, CSSProperties } from "react";
import { styled } from "@/kit/theme/styled";
import { FontSize } from "@/kit/theme/tokens";

const Circle = styled.button({
  display: "grid",
  flex: "none",
  placeItems: "center",
  width: 60,
  height: 60,
  borderRadius: "50%",
  outlineOffset: 2,
  fontSize: FontSize.xxl,
  fontWeight: 700,
  lineHeight: 1,
});

interface PriorityCircleProperties extends Omit<ComponentProps<"button">, "onClick" | "style" | "children"> {
  priority: string | undefined;
  backgroundColor: string | undefined;
  titleColor: string | undefined;
  onPress?(): void;
  containerStyle?: CSSProperties;
}

export function PriorityCircle({
  priority,
  backgroundColor,
  titleColor,
  onPress,
  containerStyle,
  ...button
}: PriorityCircleProperties) {
  // `containerStyle` is spread last, so it can override the size as well as both colours.
  return (
    <Circle {...button} style={{ backgroundColor, color: titleColor, ...containerStyle }} onClick={onPress}>
      {priority}
    </Circle>
  );
}
