/*
 * Draws a bordered chip that fills the width of its container and, while selected, carries a tick
 * in its top left corner. Its colours come from the business theme for `businessId`.
 */
import type { CSSProperties } from "react";
import { TextXxs } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { ButtonHeight, Radius, Spacing } from "@/kit/theme/tokens";
import { useBusinessTheme } from "@/kit/theme/useBusinessTheme";

/**
 * The tick is placed against this box, and the hidden overflow clips it to the rounded corner.
 */
const Chip = styled.span({
  position: "relative",
  display: "flex",
  alignItems: "center",
  justifyContent: "center",
  width: "100%",
  minHeight: ButtonHeight.xs,
  paddingInline: Spacing.xs,
  overflow: "hidden",
  borderRadius: Radius.xs,
});

interface MyTickTabChipProperties {
  title?: string;
  isSelected?: boolean;
  businessId?: string;
  style?: CSSProperties;
  titleStyle?: CSSProperties;
}

/** The face of a tab, for the `renderTab` of `MyTabView`. */
export function MyTickTabChip({ title, isSelected, businessId, style, titleStyle }: MyTickTabChipProperties) {
  const { primary, primaryContrast, background } = useBusinessTheme(businessId).color;
  // Both states have a border of 1px, so that selecting a chip does not move its title. The
  // caller's `style` is spread after this and wins.
  const look = {
    border: `1px solid ${isSelected ? primary : background.secondary}`,
    backgroundColor: isSelected ? background.primary : background.secondary,
  };
  return (
    <Chip style={{ ...look, ...style }}>
      {isSelected && (
        <svg aria-hidden="true" width={16} height={15} style={{ position: "absolute", top: 0, left: 0 }}>
          <path d="M0 0h16L0 15Z" fill={primary} />
          <path d="m1.5 4.5 2.2 2.3L8 2" fill="none" stroke={primaryContrast} strokeWidth={1.3} strokeLinecap="round" />
        </svg>
      )}
      <TextXxs numberOfLines={1} style={titleStyle}>
        {title}
      </TextXxs>
    </Chip>
  );
}
