import { styled } from "@/kit/theme/styled";
import { HEADER_HEIGHT, Spacing } from "@/kit/theme/tokens";

/** The padding, together with that of an icon button, puts the icon 16 pixels from the edge. */
export const HeaderBar = styled.div<{ $hideLine?: boolean }>(({ theme, $hideLine }) => ({
  display: "flex",
  alignItems: "center",
  flex: "none",
  gap: Spacing.xs,
  height: HEADER_HEIGHT,
  paddingInline: Spacing.xsm,
  borderBottom: $hideLine ? undefined : `1px solid ${theme.color.line}`,
}));
