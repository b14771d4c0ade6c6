/*
 * Draws a menu entry as a full-width button holding an icon, a title and an arrow or the caller's
 * own component.
 */
import type { ReactNode } from "react";
import { DebouncedOpacityPress } from "@/kit/buttons/DebouncedOpacityPress";
import { MyText } from "@/kit/text/MyText";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { HOVER_TINT, Spacing } from "@/kit/theme/tokens";
import { RowChevron } from "./RowChevron";

const Row = styled(DebouncedOpacityPress, {
  flex: "none",
  width: "100%",
  paddingInline: Spacing.md,
  states: { hover: { backgroundColor: HOVER_TINT } },
});

/**
 * The border belongs to this inner line and not to the button, so it stops short of the button's
 * side padding, while the hover tint covers the full width.
 */
const Line = styled.span<{ $hasBorder: boolean }>(({ theme, $hasBorder }) => ({
  display: "flex",
  flex: 1,
  alignItems: "center",
  gap: Spacing.xs,
  minWidth: 0,
  paddingBlock: Spacing.sm,
  borderBottom: $hasBorder ? `1px solid ${theme.color.interface[20]}` : undefined,
}));

interface MyMenuRowProperties {
  title?: string;
  icon?: ReactNode;
  /**
   * Colours the title and, being set on the button too, whatever inside inherits its colour.
   * Without it the title takes `text[80]`.
   */
  color?: string;
  /** Replaces the arrow. */
  rightComponent?: ReactNode;
  hasBorder?: boolean;
  onPress?(): void;
}

export function MyMenuRow({ title, icon, color, rightComponent, hasBorder = true, onPress }: MyMenuRowProperties) {
  const { text } = useTheme().color;
  return (
    <Row onPress={onPress} style={{ color }}>
      <Line $hasBorder={hasBorder}>
        {icon}
        <MyText colorHighlight={text[60]} style={{ flex: 1, minWidth: 0, color: color ?? text[80] }}>
          {title}
        </MyText>
        {rightComponent || <RowChevron />}
      </Line>
    </Row>
  );
}
