/*
 * Draws an icon and, if there is one, a title in a single colour taken from the caller or the
 * theme.
 */
import type { ComponentType } from "react";
import type { IconProperties } from "@/kit/icons/createIcon";
import { SaveIcon } from "@/kit/icons/SaveIcon";
import { TextSm } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Spacing } from "@/kit/theme/tokens";

const Row = styled.span({ display: "flex", alignItems: "center", justifyContent: "center", gap: Spacing.xxs });

interface MyIconTitleProperties {
  icon?: ComponentType<IconProperties>;
  title?: string;
  /**
   * Changes the colour only; presses are left to the button around it.
   */
  isDisabled?: boolean;
  colorCommon?: string;
  disableColor?: string;
}

/** The icon and title of a header's action. The caller puts the button around them. */
export function MyIconTitle({ icon: Icon = SaveIcon, title, isDisabled, ...colors }: MyIconTitleProperties) {
  const { text, secondary } = useTheme().color;
  // The disabled state decides first: a disabled action given only `colorCommon` takes `text[40]`,
  // not `colorCommon`.
  const color = isDisabled ? (colors.disableColor ?? text[40]) : (colors.colorCommon ?? secondary);
  return (
    <Row>
      <Icon color={color} size={20} />
      {title && <TextSm style={{ color }}>{title}</TextSm>}
    </Row>
  );
}
