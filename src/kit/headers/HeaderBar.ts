import { styled } from "@/kit/theme/styled";
import { HEADER_HEIGHT, Spacing } from "@/kit/theme/tokens";

/** Its padding and that of an icon button together put the icon 16 from the edge. */
export const HeaderBar = styled.div<{ $hideLine?: boolean }>(({ theme, $hideLine }) => ({
  display: "flex",
  alignItems: "center",
  flex: "none",
  gap: Spacing.xs,
  height: HEADER_HEIGHT,
  paddingInline: Spacing.xsm,
  borderBottom: $hideLine ? undefined : `1px solid ${theme.color.line}`,
}));
