import type { CSSProperties } from "react";
import { styled } from "@/kit/theme/styled";
import { FontSize } from "@/kit/theme/tokens";

const Pill = styled.span<{ $fill?: string }>(({ theme, $fill }) => ({
  display: "inline-flex",
  flex: "none",
  alignItems: "center",
  justifyContent: "center",
  height: 20,
  minWidth: 20,
  paddingInline: 3,
  borderRadius: 10,
  backgroundColor: $fill ?? theme.color.accents.primary,
  color: theme.color.text[0],
  fontSize: FontSize.xs,
  fontWeight: 400,
  lineHeight: 1,
  whiteSpace: "nowrap",
}));

interface CountBadgeProperties {
  /** As a rule from `formatBadgeCount`. Without it the badge is a dot, sized by `style`. */
  badge?: string | number;
  /** What a screen reader says in place of the bare number or dot. */
  label?: string;
  backgroundColor?: string;
  style?: CSSProperties;
}

export function CountBadge({ badge, label, backgroundColor, style }: CountBadgeProperties) {
  return (
    <Pill role={label ? "img" : undefined} aria-label={label} $fill={backgroundColor} style={style}>
      {badge}
    </Pill>
  );
}
