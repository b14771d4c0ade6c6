import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";

/** The strip at the foot of a form or modal. */
export const ButtonBar = styled.div<{ $showTopLine?: boolean }>(({ theme, $showTopLine = true }) => ({
  display: "flex",
  flex: "none",
  gap: Spacing.md,
  paddingBlock: Spacing.sm,
  paddingInline: Spacing.md,
  borderTop: $showTopLine ? `1px solid ${theme.color.line}` : undefined,
}));
