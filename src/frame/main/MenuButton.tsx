/*
 * Draws one entry of the main menu, either a tab or a smaller sub-entry below it, with an icon, a
 * label of at most two lines and perhaps a badge. It keeps no state: selection, badge and press
 * come from the caller.
 */
import type { CSSProperties } from "react";
import { formatBadgeCount } from "@/formats/numbers";
import { CountBadge } from "@/kit/badges/CountBadge";
import { styled } from "@/kit/theme/styled";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import type { MenuSubEntry } from "@/services/MainTab";

/**
 * A selected entry gets no hover colour, because that would replace the one that marks it.
 */
const Button = styled.button<{ $isSelected: boolean; $isSubEntry: boolean }>(({ theme, $isSelected, $isSubEntry }) => ({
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
  fontSize: $isSubEntry ? FontSize.xs : FontSize.sm,
  states: {
    hover: { backgroundColor: $isSelected ? undefined : "rgba(20, 10, 50, 0.1)" },
    focusVisible: { outlineColor: theme.color.text[0] },
  },
}));

// `fitWords` sets size and breaks where a word is too wide.
const Label = styled.span({
  display: "-webkit-box",
  maxWidth: 62,
  overflow: "hidden",
  WebkitBoxOrient: "vertical",
  WebkitLineClamp: 2,
  fontWeight: 500,
  lineHeight: 1.25,
  textAlign: "center",
});

/**
 * Both badge styles are placed against the button, which is `relative`, so a badge that comes or
 * goes does not move icon and label.
 */
const COUNT: CSSProperties = { position: "absolute", top: 8, right: 6 };
const DOT: CSSProperties = { position: "absolute", top: 14, right: 14, height: 8, minWidth: 8 };

/**
 * The `id` is left out because it only serves as the key in the list of sub-entries.
 */
interface MenuButtonProperties extends Omit<MenuSubEntry, "id"> {
  isSubEntry?: boolean;
}

/**
 * A badge with a count of 3 shows the number, one with a count of 0 or none shows a dot, and
 * without a badge nothing is drawn. A sub-entry repeats its label as a tooltip, as the visible one
 * may be cut off.
 */
export function MenuButton({ label, Icon, badge, isSelected, isSubEntry = false, onPress }: MenuButtonProperties) {
  return (
    <Button
      $isSelected={isSelected}
      $isSubEntry={isSubEntry}
      aria-current={isSelected ? "page" : undefined}
      onClick={() => onPress()}
    >
      <Icon size={isSubEntry ? 22 : 26} />
      <Label data-label title={isSubEntry ? label : undefined}>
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
