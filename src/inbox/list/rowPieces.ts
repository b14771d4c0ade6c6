/*
 * Supplies the styled parts from which a chat list's row is put together: a picture with a corner
 * badge, and beside it lines of text. Parts that may shrink cut their text with an ellipsis, while
 * times, marks and chips keep their full width.
 */
import { type Style, styled } from "@/kit/theme/styled";
import { FontSize, PRIMARY_ON_TINT, Radius, Spacing } from "@/kit/theme/tokens";

/**
 * Used for the text and for the height of `Line`, so that a line stays 22 pixels tall whatever it
 * contains.
 */
const LINE_HEIGHT = 22;
/**
 * A flex item does not shrink below its content by default. With a `minWidth` of 0 it can, and the
 * ellipsis appears instead of an overflow.
 */
const ONE_LINE: Style = { minWidth: 0, overflow: "hidden", whiteSpace: "nowrap", textOverflow: "ellipsis" };

/** Shown first but last in the DOM, so that screen readers and voice control start with the row's title. */
export const PictureBox = styled.span({
  position: "relative",
  display: "flex",
  flex: "none",
  order: -1,
  alignItems: "center",
  justifyContent: "center",
  width: 56,
  height: 56,
});

/**
 * Positioned against `PictureBox`, the nearest positioned ancestor when placed inside it. The
 * border has the background's colour and so looks like a gap around the badge.
 */
export const Corner = styled.span(({ theme }) => ({
  position: "absolute",
  display: "flex",
  padding: 2,
  border: `1px solid ${theme.color.background.primary}`,
  borderRadius: "50%",
  backgroundColor: theme.color.primary,
  color: theme.color.primaryContrast,
}));

/**
 * Needs the `minWidth` of 0 as well: if this box did not shrink, the titles inside it would never
 * be cut.
 */
export const Texts = styled.div({ flex: 1, minWidth: 0, lineHeight: `${LINE_HEIGHT}px` });

export const Line = styled.div({ display: "flex", alignItems: "center", columnGap: Spacing.xls, height: LINE_HEIGHT });

export const Heading = styled.div({ display: "flex", flex: 1, alignItems: "center", gap: 5, minWidth: 0 });

export const Title = styled.span({ ...ONE_LINE, fontSize: 15, fontWeight: 500 });

/**
 * Takes up the free width and so pushes what follows to the end of the line. Unread text gets the
 * stronger shade.
 */
export const Preview = styled.span<{ $isUnread: boolean }>(({ theme, $isUnread }) => ({
  ...ONE_LINE,
  flex: 1,
  color: theme.color.text[$isUnread ? 80 : 60],
  fontSize: 13,
}));

export const Note = styled.span(({ theme }) => ({ flex: "none", color: theme.color.text[60], fontSize: FontSize.xs }));

/**
 * Without a line height, an icon inside takes its own height and is centred by it.
 */
export const Mark = styled.span(({ theme }) => ({ flex: "none", color: theme.color.text[60], lineHeight: 0 }));

export const Chip = styled.span(({ theme }) => ({
  flex: "none",
  paddingInline: Spacing.xxs,
  borderRadius: Radius.xs,
  backgroundColor: theme.color.secondaryLight,
  color: PRIMARY_ON_TINT,
  fontSize: FontSize.xxs,
  lineHeight: "18px",
}));
