import type { CSSProperties } from "react";
import { formatBadgeCount } from "@/formats/numbers";
import { CountBadge } from "@/kit/badges/CountBadge";
import { styled } from "@/kit/theme/styled";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import type { MenuSubEntry } from "@/services/MainTab";

const Button = styled.button<{ $isSelected: boolean }>(({ theme, $isSelected }) => ({
  position: "relative",
  display: "flex",
  flex: "none",
  flexDirection: "column",
  alignItems: "center",
  justifyContent: "center",
  gap: Spacing.xxs,
  width: "100%",
  minHeight: 80,
  paddingBlock: Spacing.xs,
  backgroundColor: $isSelected ? theme.color.primary : undefined,
  states: {
    hover: { backgroundColor: $isSelected ? undefined : "rgba(20, 10, 50, 0.1)" },
    focusVisible: { outlineColor: theme.color.text[0] },
  },
}));

const Label = styled.span<{ $isSmall: boolean }>(({ $isSmall }) => ({
  display: "-webkit-box",
  maxWidth: 60,
  overflow: "hidden",
  WebkitBoxOrient: "vertical",
  WebkitLineClamp: 2,
  fontSize: $isSmall ? FontSize.xs : FontSize.sm,
  fontWeight: 500,
  lineHeight: 1.25,
  overflowWrap: "anywhere",
  textAlign: "center",
}));

/** Words such as "Workshops" or "Notification", which are too wide for the menu and would be broken. */
const LONG_WORD = /\S{9}/;
const SHRUNK: CSSProperties = { fontSize: FontSize.xxs };

const COUNT: CSSProperties = { position: "absolute", top: 8, right: 6 };
const DOT: CSSProperties = { position: "absolute", top: 14, right: 14, height: 8, minWidth: 8 };

interface MenuButtonProperties extends Omit<MenuSubEntry, "id"> {
  isSubEntry?: boolean;
}

export function MenuButton({ label, Icon, badge, isSelected, isSubEntry = false, onPress }: MenuButtonProperties) {
  return (
    <Button $isSelected={isSelected} aria-current={isSelected ? "page" : undefined} onClick={() => onPress()}>
      <Icon size={isSubEntry ? 22 : 26} />
      <Label
        $isSmall={isSubEntry}
        title={isSubEntry ? label : undefined}
        style={LONG_WORD.test(label) ? SHRUNK : undefined}
      >
        {label}
      </Label>
      {badge &&
        (badge.count ? (
          <CountBadge badge={formatBadgeCount(badge.count)} label={badge.label} style={COUNT} />
        ) : (
          <CountBadge label={badge.label} style={DOT} />
        ))}
    </Button>
  );
}
