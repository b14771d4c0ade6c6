/*
 * Lays out a row with a title side that takes the free width and an optional end side. `MyListRow`
 * builds both sides first, then puts the same content into a pressable row or a plain one,
 * depending on whether there is an `onPress`. Each side can be replaced by a component of the
 * caller's.
 */
import type { CSSProperties, ReactNode } from "react";
import { formatBadgeCount } from "@/formats/numbers";
import { CountBadge } from "@/kit/badges/CountBadge";
import { DebouncedPressable } from "@/kit/buttons/DebouncedPressable";
import { MyInputLabel } from "@/kit/text/MyInputLabel";
import { TextXs } from "@/kit/text/variants";
import { type Style, styled } from "@/kit/theme/styled";
import { FontSize, HOVER_TINT, ROW_HEIGHT, Spacing } from "@/kit/theme/tokens";
import { RowChevron } from "./RowChevron";

const frame: Style = {
  display: "flex",
  flex: "none",
  alignItems: "center",
  gap: Spacing.xs,
  width: "100%",
  minHeight: ROW_HEIGHT,
  paddingBlock: Spacing.xs,
  paddingInline: Spacing.md,
};

const PlainRow = styled.div(frame);
const PressableRow = styled(DebouncedPressable, { ...frame, states: { hover: { backgroundColor: HOVER_TINT } } });
/**
 * Without `minWidth: 0` a flex item does not shrink below its content, and a long title would push
 * the end side out instead of being cut.
 */
const Start = styled.span({ display: "flex", flex: 1, alignItems: "center", minWidth: 0 });

interface MyListRowProperties {
  primaryText?: string;
  primaryTextStyle?: CSSProperties;
  isShowFullPrimaryText?: boolean;
  isRequired?: boolean;
  colorHighlight?: string;
  leftIcon?: ReactNode;
  badge?: number;
  /** Replaces icon, primary text and badge. */
  leftComponent?: ReactNode;
  /** True by default, since most rows are plain titles. */
  hideSecondaryComponent?: boolean;
  secondaryText?: string;
  secondaryTextStyle?: CSSProperties;
  /** Replaces secondary text and arrow. */
  secondaryComponent?: ReactNode;
  onPress?(): void;
  /**
   * Counts only together with `onPress`; a plain row ignores it.
   */
  disabled?: boolean;
  style?: CSSProperties;
}

/**
 * Receives the whole row's properties and picks its own. The gap before the text is added only if
 * there is an icon, and a badge of 0 or less is left out.
 */
function Title(row: MyListRowProperties) {
  const { leftIcon, badge = 0 } = row;
  const look = { minWidth: 0, fontSize: FontSize.lg, fontWeight: 700, lineHeight: "30px" };
  return (
    <>
      {leftIcon}
      <MyInputLabel
        isRequired={row.isRequired}
        colorHighlight={row.colorHighlight}
        numberOfLines={row.isShowFullPrimaryText ? 0 : 1}
        style={{ ...look, marginInlineStart: leftIcon ? Spacing.xxs : 0, ...row.primaryTextStyle }}
      >
        {row.primaryText}
      </MyInputLabel>
      {badge > 0 && <CountBadge badge={formatBadgeCount(badge)} style={{ marginInlineStart: Spacing.xls }} />}
    </>
  );
}

export function MyListRow(row: MyListRowProperties) {
  const { hideSecondaryComponent = true, secondaryText, onPress, disabled, style } = row;
  // Only null or undefined falls back to the text and arrow; `false` leaves the end empty. Nothing
  // built here is shown unless `hideSecondaryComponent` is set to false, so `secondaryText` alone
  // has no effect.
  const end = row.secondaryComponent ?? (
    <>
      {secondaryText && <TextXs style={row.secondaryTextStyle}>{secondaryText}</TextXs>}
      <RowChevron />
    </>
  );
  const content = (
    <>
      <Start>{row.leftComponent ?? <Title {...row} />}</Start>
      {!hideSecondaryComponent && end}
    </>
  );
  // Not a disabled button, which would block the presses on a switch or a button inside the row.
  if (!onPress) return <PlainRow style={style}>{content}</PlainRow>;
  return (
    <PressableRow onPress={onPress} disabled={disabled} style={style}>
      {content}
    </PressableRow>
  );
}
