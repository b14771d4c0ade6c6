/*
 * Derives the picker's default colours, font sizes and slide distances from the theme. Only the
 * colours depend on the theme passed in. The transparent border keeps its one pixel of space in
 * the month label and weekday row, so another colour shifts nothing.
 */
import type { Theme } from "@/kit/theme/themes";
import { FontSize } from "@/kit/theme/tokens";

export interface PickerOptions {
  backgroundColor: string;
  textHeaderColor: string;
  textDefaultColor: string;
  selectedTextColor: string;
  mainColor: string;
  textSecondaryColor: string;
  borderColor: string;
  textFontSize: number;
  textHeaderFontSize: number;
  headerAnimationDistance: number;
  daysAnimationDistance: number;
}

export const defaultPickerOptions = ({ color }: Theme): PickerOptions => ({
  backgroundColor: color.background.primary,
  textHeaderColor: color.text[90],
  textDefaultColor: color.text[90],
  selectedTextColor: color.primaryContrast,
  mainColor: color.primary,
  textSecondaryColor: color.text[80],
  borderColor: "transparent",
  textFontSize: FontSize.sm,
  textHeaderFontSize: FontSize.md,
  headerAnimationDistance: 100,
  daysAnimationDistance: 200,
});
