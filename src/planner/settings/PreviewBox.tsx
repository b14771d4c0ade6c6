/*
 * Draws a bordered box with a title above the given children. The title is also the accessible
 * name of the group, so a screen reader can announce what the content belongs to.
 */
import type { ReactNode } from "react";
import { PlainView } from "@/kit/layout/views";
import { TextBoldSm } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { Radius, Spacing } from "@/kit/theme/tokens";

const Box = styled(PlainView, ({ theme }) => ({
  gap: Spacing.xs,
  margin: `${Spacing.md}px ${Spacing.md}px ${Spacing.xs}px`,
  padding: Spacing.sm,
  border: `1px solid ${theme.color.lineDark}`,
  borderRadius: Radius.md,
}));

export function PreviewBox({ title, children }: { title: string; children: ReactNode }) {
  return (
    <Box role="group" aria-label={title}>
      <TextBoldSm>{title}</TextBoldSm>
      {children}
    </Box>
  );
}
