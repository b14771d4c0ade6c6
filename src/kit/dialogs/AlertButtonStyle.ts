/*
 * Describes the buttons of an alert and maps their style to a text colour and font weight.
 */
import type { Theme } from "@/kit/theme/themes";

export enum AlertButtonStyle {
  DEFAULT = "default",
  CANCEL = "cancel",
  DESTRUCTIVE = "destructive",
}

export interface AlertButton {
  text: string;
  style?: AlertButtonStyle;
  onPress?(): void;
}

/**
 * A missing style gets the same colour as `DEFAULT`. The grey for cancelling does not depend on
 * the theme.
 */
export function getAlertButtonColor(style: AlertButtonStyle | undefined, { color }: Theme): string {
  if (style === AlertButtonStyle.CANCEL) return "gray";
  return style === AlertButtonStyle.DESTRUCTIVE ? color.accents.primary : color.secondary;
}

export const getAlertButtonFontWeight = (style: AlertButtonStyle | undefined): number =>
  style === AlertButtonStyle.CANCEL ? 400 : 500;
