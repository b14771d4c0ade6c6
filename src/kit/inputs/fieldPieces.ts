/*
 * The styled parts of a text field: a frame, a cell for an icon, a row for the content, and the
 * bare elements that are typed in. Both of these take their type from `typedText`, so a change
 * there reaches the one-line and the tall field alike.
 */
import { type Style, styled } from "@/kit/theme/styled";
import type { Theme } from "@/kit/theme/themes";
import { FontSize, INPUT_MIN_HEIGHT, Spacing } from "@/kit/theme/tokens";
import { TextArea } from "./TextArea";

/**
 * The full border wins over the underline, which draws the bottom edge alone. The disabled
 * background needs the border as well, so an underlined field gets no fill. Focus changes only the
 * colour, so nothing shifts.
 */
export const FieldBox = styled.div<{ $hasBorder: boolean; $hasUnderline?: boolean; $isDisabled?: boolean }>(
  ({ theme: { color }, $hasBorder, $hasUnderline, $isDisabled }) => ({
    display: "flex",
    flex: 1,
    minWidth: 0,
    minHeight: INPUT_MIN_HEIGHT,
    borderStyle: "solid",
    borderColor: color.interface[30],
    borderWidth: $hasBorder ? 1 : $hasUnderline ? "0 0 1px" : 0,
    borderRadius: $hasBorder ? 6 : 0,
    backgroundColor: $isDisabled && $hasBorder ? color.interface[20] : undefined,
    transition: "border-color 120ms",
    states: { focusWithin: { borderColor: color.primary } },
  }),
);

/**
 * Without `flex: "none"`, a long text beside it could squeeze the 44 pixels.
 */
export const IconArea = styled.span<{ $hasLine: boolean }>(({ theme, $hasLine }) => ({
  display: "grid",
  placeItems: "center",
  flex: "none",
  alignSelf: "stretch",
  width: 44,
  borderRight: $hasLine ? `1px solid ${theme.color.interface[30]}` : undefined,
}));

export const InputRow = styled.div({
  display: "flex",
  alignItems: "center",
  flex: 1,
  gap: Spacing.xxs,
  minWidth: 0,
  paddingInline: Spacing.xsm,
});

/**
 * The default also applies to an explicit `undefined`, so `StyledTextInput` can pass its optional
 * colour on unchecked.
 */
const typedText = ({ color }: Theme, placeholderColor = color.text[40]): Style => ({
  flex: 1,
  alignSelf: "stretch",
  width: "100%",
  minWidth: 0,
  color: color.text[80],
  fontSize: FontSize.sm,
  states: { placeholder: { color: placeholderColor, fontWeight: "400" } },
});

/** A bare input in the kit's type. */
export const StyledTextInput = styled.input<{ $placeholderColor?: string }>(({ theme, $placeholderColor }) => ({
  ...typedText(theme, $placeholderColor),
  minHeight: 34,
}));

export const StyledTextArea = styled(TextArea, ({ theme }) => ({
  ...typedText(theme),
  height: 124,
  paddingBlock: Spacing.xsm,
  resize: "none",
}));
