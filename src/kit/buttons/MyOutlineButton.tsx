/*
 * Draws the outlined counterpart of the filled button. `Outline` supplies the colours for the
 * enabled and the disabled state, and the inline style adds the height and what the caller
 * overrides.
 */
import { styled } from "@/kit/theme/styled";
import { Radius, Spacing } from "@/kit/theme/tokens";
import { ButtonFace, splitFace, type TitledButtonProperties } from "./ButtonFace";
import { DebouncedPressable } from "./DebouncedPressable";

const Outline = styled(DebouncedPressable, ({ theme: { color }, disabled }) => ({
  justifyContent: "center",
  minWidth: 0,
  marginInline: Spacing.md,
  paddingInline: Spacing.xxs,
  border: `1px solid ${color.interface[disabled ? 20 : 80]}`,
  borderRadius: Radius.md,
  outlineOffset: 2,
  backgroundColor: color.interface[0],
  color: color.text[disabled ? 60 : 80],
  states: { hover: { backgroundColor: color.interface[20] }, active: { opacity: "0.7" } },
}));

export function MyOutlineButton(properties: TitledButtonProperties) {
  const [face, others] = splitFace(properties);
  const { disable, titleColor, style, ...button } = others;
  // An inline colour would beat the paler one that `Outline` uses when disabled, so `titleColor`
  // is left out then.
  const ownColor = titleColor && !disable ? { color: titleColor } : undefined;
  return (
    <Outline {...button} disabled={disable} style={{ height: face.heightType, ...ownColor, ...style }}>
      <ButtonFace {...face} />
    </Outline>
  );
}
