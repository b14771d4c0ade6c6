import type { ReactNode } from "react";
import { formatBadgeCount } from "@/formats/numbers";
import { CountBadge } from "@/kit/badges/CountBadge";
import { ChevronRightIcon } from "@/kit/icons/ChevronRightIcon";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { HOVER_TINT, Radius, Spacing } from "@/kit/theme/tokens";

const Cell = styled.button<{ $isSelected: boolean }>(({ theme, $isSelected }) => ({
  display: "flex",
  flex: "none",
  alignItems: "center",
  gap: Spacing.xsm,
  minHeight: 44,
  padding: `${Spacing.xxs}px ${Spacing.sm}px`,
  borderRadius: Radius.md,
  backgroundColor: $isSelected ? theme.color.secondaryLight : undefined,
  fontWeight: $isSelected ? 500 : undefined,
  states: { hover: { backgroundColor: $isSelected ? undefined : HOVER_TINT } },
}));

const Title = styled.span({ flex: 1, minWidth: 0, lineHeight: 1.3 });

interface MySettingCellProperties {
  title: string;
  icon?: ReactNode;
  badge?: number;
  isShowNext?: boolean;
  isSelected?: boolean;
  /** Drawn in the accent colour. */
  isDestructive?: boolean;
  onPress(): void;
}

export function MySettingCell({
  title,
  icon,
  badge = 0,
  isShowNext = true,
  isSelected = false,
  isDestructive = false,
  onPress,
}: MySettingCellProperties) {
  const { color } = useTheme();
  const selectedColor = isSelected ? color.primary : undefined;
  return (
    <Cell
      $isSelected={isSelected}
      aria-current={isSelected || undefined}
      style={{ color: isDestructive ? color.accents.primary : selectedColor }}
      onClick={() => onPress()}
    >
      {icon}
      <Title>{title}</Title>
      {badge > 0 && <CountBadge badge={formatBadgeCount(badge)} />}
      {isShowNext && <ChevronRightIcon size={20} color={color.text[60]} />}
    </Cell>
  );
}
