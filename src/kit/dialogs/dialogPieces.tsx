/** What small confirmation dialogs are made of. */
import { DebouncedPressable, type PressableProperties } from "@/kit/buttons/DebouncedPressable";
import { createText, type MyTextProperties } from "@/kit/text/MyText";
import { TextMedium } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { FontSize, HOVER_TINT, Radius, Spacing } from "@/kit/theme/tokens";
import { type AlertButtonStyle, getAlertButtonColor, getAlertButtonFontWeight } from "./AlertButtonStyle";
import { Dialog, useDialogTitleId } from "./Dialog";

/** A `Dialog` with the inner margins of a small one. */
export const DialogCard = styled(Dialog, {
  width: 400,
  paddingTop: Spacing.xsl,
  paddingBottom: Spacing.md,
  paddingInline: Spacing.md,
});

/**
 * `text` is spread after the id, so a caller that passes its own `id` replaces the one from the
 * hook. The style is merged apart from it: a caller's style adds to the bottom margin instead of
 * dropping it.
 */
export function DialogTitle({ style, ...text }: MyTextProperties) {
  return <TextMedium as="h2" id={useDialogTitleId()} {...text} style={{ marginBottom: Spacing.xs, ...style }} />;
}

export const DialogMessage = createText(() => ({ fontSize: FontSize.sm, marginBottom: Spacing.xs }));

export const DialogButtonRow = styled.div({ display: "flex", justifyContent: "flex-end", marginTop: Spacing.md });

const TextButton = styled(DebouncedPressable, {
  padding: `${Spacing.xsm}px ${Spacing.smd}px`,
  borderRadius: Radius.md,
  fontSize: FontSize.sm,
  states: { hover: { backgroundColor: HOVER_TINT } },
});

/**
 * `type` selects the look of an alert button here, so the `type` of the pressable itself is left
 * out and callers cannot set it.
 */
type DialogButtonProperties = Omit<PressableProperties, "type"> & { type?: AlertButtonStyle };

export function DialogButton({ type, style, ...button }: DialogButtonProperties) {
  const color = getAlertButtonColor(type, useTheme());
  // `type` is not handed on to the pressable, and the caller's style comes last, so it wins over
  // the colour and weight chosen by `type`.
  return <TextButton {...button} style={{ color, fontWeight: getAlertButtonFontWeight(type), ...style }} />;
}

/** The `errorStyle` of a `MyErrorText` inside a dialog. */
export const DialogErrorStyle = { marginInline: 0 };
