/** The named looks of `MyText`. */
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { createText } from "./MyText";

export const TextBold = createText(() => ({ fontWeight: 700 }));
export const TextBoldSm = createText(() => ({ fontWeight: 700, fontSize: FontSize.sm }));
export const TextBoldXs = createText(() => ({ fontWeight: 700, fontSize: FontSize.xs }));
/**
 * TextBoldSm with a top margin of Spacing.xxs, which is 4.
 */
export const TextBoldSmSpaced = createText(() => ({ fontWeight: 700, fontSize: FontSize.sm, marginTop: Spacing.xxs }));

export const TextMedium = createText(() => ({ fontWeight: 500 }));
export const TextMediumSm = createText(() => ({ fontWeight: 500, fontSize: FontSize.sm }));
export const TextMediumXs = createText(() => ({ fontWeight: 500, fontSize: FontSize.xs }));
/**
 * The size is 30: in FontSize, xxl lies above both xls (24) and xxsl (28).
 */
export const TextMediumXxl = createText(() => ({ fontWeight: 500, fontSize: FontSize.xxl }));
/**
 * Reads its colour from the argument instead of a constant, so it can differ by theme: secondary
 * is #00A6FF in lightTheme and #F7BE65 in darkTheme.
 */
export const TextMediumSmSecondary = createText(({ color }) => ({
  fontWeight: 500,
  fontSize: FontSize.sm,
  color: color.secondary,
}));

export const TextMd = createText(() => ({ fontSize: FontSize.md }));
export const TextSm = createText(() => ({ fontSize: FontSize.sm }));
/**
 * Grey 60 is #A6A6AA in darkTheme. In lightTheme it is #858585, or #595959 if the system asks for
 * more contrast.
 */
export const TextSmGrey = createText(({ color }) => ({ fontSize: FontSize.sm, color: color.text[60] }));
export const TextXs = createText(() => ({ fontSize: FontSize.xs }));
export const TextXsGrey = createText(({ color }) => ({ fontSize: FontSize.xs, color: color.text[60] }));
export const TextXsSecondary = createText(({ color }) => ({ fontSize: FontSize.xs, color: color.secondary }));
/**
 * darkTheme does not override the kiosk group, so both built-in themes give #0095FF here.
 */
export const TextXsSummary = createText(({ color }) => ({ fontSize: FontSize.xs, color: color.kiosk.summary }));
export const TextXxs = createText(() => ({ fontSize: FontSize.xxs }));
