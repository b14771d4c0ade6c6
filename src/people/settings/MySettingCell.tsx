/*
 * Draws one pressable row of a settings list: an icon, the title, a count badge and an arrow, of
 * which all but the title can be left out. The row keeps no state of its own. The caller passes in
 * the selection and the badge count, and a press hands `type` back through `onPress`. The same
 * `type` picks the icon and, for the sign-out section, the accent colour.
 */
import type { ComponentType, CSSProperties, ReactNode } from "react";
import { formatBadgeCount } from "@/formats/numbers";
import { CountBadge } from "@/kit/badges/CountBadge";
import { ChevronRightIcon } from "@/kit/icons/ChevronRightIcon";
import type { IconProperties } from "@/kit/icons/createIcon";
import { InfoIcon } from "@/kit/icons/InfoIcon";
import { LockIcon } from "@/kit/icons/LockIcon";
import { SettingsIcon } from "@/kit/icons/SettingsIcon";
import { ShieldIcon } from "@/kit/icons/ShieldIcon";
import { SignOutIcon } from "@/kit/icons/SignOutIcon";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { HOVER_TINT, PRIMARY_ON_TINT, Radius, Spacing } from "@/kit/theme/tokens";
import { SettingSection } from "./SettingSection";

/**
 * The keys are `unknown` because the cell is generic in `Type`: a lookup with a foreign value, or
 * with undefined, compiles and simply finds no icon.
 */
const SECTION_ICONS = new Map<unknown, ComponentType<IconProperties>>([
  [SettingSection.settingCommon, SettingsIcon],
  [SettingSection.loginAndSecure, LockIcon],
  [SettingSection.personal, ShieldIcon],
  [SettingSection.introduction, InfoIcon],
  [SettingSection.settingLogout, SignOutIcon],
]);

const Cell = styled.button<{ $isSelected: boolean }>(({ theme, $isSelected }) => ({
  display: "flex",
  flex: "none",
  alignItems: "center",
  gap: Spacing.xsm,
  minHeight: 44,
  padding: `${Spacing.xls}px ${Spacing.sm}px`,
  borderRadius: Radius.md,
  backgroundColor: $isSelected ? theme.color.secondaryLight : undefined,
  fontWeight: $isSelected ? 500 : undefined,
  states: { hover: { backgroundColor: $isSelected ? undefined : HOVER_TINT } },
}));

const Title = styled.span({ flex: 1, minWidth: 0, lineHeight: 1.3 });

interface MySettingCellProperties<Type> {
  title: string;
  titleStyle?: CSSProperties;
  /** Passed to the press handler. A `SettingSection` also determines the icon. */
  type?: Type;
  hasIcon?: boolean;
  /**
   * Drawn only if `hasIcon` is set and `type` has no icon of its own in `SECTION_ICONS`.
   */
  icon?: ReactNode;
  /**
   * Zero or less draws no badge.
   */
  badge?: number;
  isShowNext?: boolean;
  isSelected?: boolean;
  /** Shown in the accent colour. */
  isDestructive?: boolean;
  onPress(type: Type | undefined): void;
}

/**
 * The default of `isDestructive` reads `type`, so `type` must stay ahead of it in this list.
 */
export function MySettingCell<Type>({
  title,
  titleStyle,
  type,
  hasIcon = true,
  icon,
  badge = 0,
  isShowNext = true,
  isSelected = false,
  isDestructive = type === SettingSection.settingLogout,
  onPress,
}: MySettingCellProperties<Type>) {
  const { color } = useTheme();
  const SectionIcon = SECTION_ICONS.get(type);
  // Only a fallback: a destructive row keeps the accent colour even while it is selected.
  const selectedColor = isSelected ? PRIMARY_ON_TINT : undefined;
  return (
    <Cell
      $isSelected={isSelected}
      aria-current={isSelected || undefined}
      style={{ color: isDestructive ? color.accents.primary : selectedColor }}
      onClick={() => onPress(type)}
    >
      {hasIcon && (SectionIcon ? <SectionIcon size={20} /> : icon)}
      <Title style={titleStyle}>{title}</Title>
      {badge > 0 && <CountBadge badge={formatBadgeCount(badge)} />}
      {isShowNext && <ChevronRightIcon size={20} color={color.text[60]} />}
    </Cell>
  );
}
