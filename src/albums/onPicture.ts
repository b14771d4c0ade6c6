/** The small marks in the corners of a picture. */
import type { CSSProperties } from "react";
import { styled } from "@/kit/theme/styled";
import { FontSize, Radius, Spacing } from "@/kit/theme/tokens";

const ON_PICTURE: CSSProperties = {
  position: "absolute",
  borderRadius: Radius.xs,
  color: "#FFFFFF",
  backgroundColor: "rgba(0, 0, 0, 0.5)",
};

export const Chip = styled.span({
  ...ON_PICTURE,
  bottom: Spacing.xxs,
  left: Spacing.xxs,
  display: "flex",
  alignItems: "center",
  height: 22,
  paddingInline: Spacing.xxs,
  fontSize: FontSize.xs,
});

/** The style of the button that opens a menu. */
export const MORE: CSSProperties = { ...ON_PICTURE, top: Spacing.xxs, right: Spacing.xxs, padding: 3 };
