/*
 * Draws a pressable cart picture with a badge that counts what is selected at one business. The
 * selection is read from the ordering state, reduced to a single number on each render, and that
 * number feeds both the badge and the button's accessible name. Without a press handler the button
 * is disabled, so the icon can also serve as a mere display.
 */
import { memo } from "react";
import { sumQuantities } from "@/business/ordering/cartLines";
import { useMenuListSelected } from "@/business/ordering/useMenuListSelected";
import { CountBadge } from "@/kit/badges/CountBadge";
import { DebouncedOpacityPress } from "@/kit/buttons/DebouncedOpacityPress";
import { createIcon } from "@/kit/icons/createIcon";
import { TextXs } from "@/kit/text/variants";
import { FontSize, Radius } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

const CartPicture = createIcon(
  <>
    <path d="M2.5 4h2.7l2.4 11.5h10.6L20.5 7.5H6" />
    <circle cx="9" cy="19.5" r="1" />
    <circle cx="17" cy="19.5" r="1" />
  </>,
);

/**
 * The negative offsets make the badge overhang the picture's top right corner, measured from the
 * relatively positioned span around both.
 */
const BADGE = { position: "absolute", top: -6, right: -10, minWidth: 18, height: 18, fontSize: FontSize.xxs } as const;

interface CartIconProperties {
  businessId?: string;
  isShowText?: boolean;
  onPress?(): void;
}

export const CartIcon = memo(function CartIcon({ businessId, isShowText, onPress }: CartIconProperties) {
  const { t } = useTranslator();
  // At 0 the badge is left out, while the accessible name still ends with the 0.
  const count = sumQuantities(useMenuListSelected(businessId));
  const title = t("title_client_menu_cart");
  return (
    <DebouncedOpacityPress
      aria-label={`${title} ${count}`}
      disabled={!onPress}
      style={{ flex: "none", flexDirection: "column-reverse", minWidth: 48, borderRadius: Radius.md, outlineOffset: 4 }}
      onPress={onPress}
    >
      {/* The same order of title and count as in the button's accessible name, although the title is shown below. */}
      {isShowText && <TextXs>{title}</TextXs>}{" "}
      <span style={{ position: "relative", display: "flex" }}>
        <CartPicture size={28} />
        {count > 0 && <CountBadge badge={count} style={BADGE} />}
      </span>
    </DebouncedOpacityPress>
  );
});
