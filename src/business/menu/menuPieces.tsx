/** The parts of the rows in menus and carts. */
import type { MenuItem } from "@/business/vocabulary/menus";
import { RowView } from "@/kit/layout/views";
import { ImageErrorView } from "@/kit/pictures/ImageErrorView";
import { MyImage } from "@/kit/pictures/MyImage";
import { TextMediumSm, TextXxs } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Radius, Spacing } from "@/kit/theme/tokens";
import { useBusinessTheme } from "@/kit/theme/useBusinessTheme";
import { useTranslator } from "@/locales/translator";
import { isMenuItemAvailable } from "./menuItems";

/**
 * `flex: "none"` keeps the row at its full height in a column that is too short, so the
 * surrounding view scrolls instead of squeezing it.
 */
export const MenuRow = styled.div({
  display: "flex",
  flex: "none",
  alignItems: "center",
  gap: Spacing.sm,
  paddingBlock: Spacing.xsm,
  paddingInline: Spacing.md,
});

/** The texts of a row, between the picture and the stepper. */
export const MenuRowTexts = styled.div({ display: "flex", flex: 1, flexDirection: "column", gap: 4, minWidth: 0 });

/**
 * Keeps its square size however long the texts beside it are. The frame hides what overflows,
 * because the picture's corners would otherwise stick out of the rounded border.
 */
export function MenuPicture({ source, size = 48 }: { source: string; size?: number }) {
  const { color } = useTheme();
  const frame = { border: `1px solid ${color.lineDark}`, borderRadius: Radius.xs, overflow: "hidden" };
  return (
    <MyImage
      source={source}
      childrenError={<ImageErrorView />}
      containerStyle={{ flex: "none", width: size, height: size, ...frame }}
    />
  );
}

/**
 * Takes its colours from the given business rather than the surrounding theme. Out of stock, it
 * changes to neutral interface colours, and the border follows the text colour because it names
 * none.
 */
export function ProposalBadge({ businessId, isOutOfStock = false }: { businessId?: string; isOutOfStock?: boolean }) {
  const { t } = useTranslator();
  const { color } = useBusinessTheme(businessId);
  return (
    <TextXxs
      style={{
        flex: "none",
        marginRight: Spacing.xxs,
        padding: Spacing.xxs,
        border: "1px solid",
        borderRadius: Radius.xs,
        backgroundColor: isOutOfStock ? color.interface[40] : color.primary,
        color: isOutOfStock ? color.interface[100] : color.primaryContrast,
        textTransform: "uppercase",
      }}
    >
      {t("title_client_menu_proposal")}
    </TextXxs>
  );
}

interface MenuItemNameProperties {
  menu: MenuItem;
  /**
   * If missing, it is worked out from the item's status and remaining quantity. A caller can pass
   * it to override that.
   */
  isAvailable?: boolean;
  businessId?: string;
}

/**
 * Availability affects both parts, so they cannot disagree: an unavailable item gets the paler
 * text shade 60 instead of 80, and its badge is drawn as out of stock.
 */
export function MenuItemName({ menu, isAvailable = isMenuItemAvailable(menu), businessId }: MenuItemNameProperties) {
  const { color } = useTheme();
  return (
    <RowView style={{ alignItems: "center" }}>
      {menu.is_proposal && <ProposalBadge businessId={businessId} isOutOfStock={!isAvailable} />}
      <TextMediumSm autolink={false} numberOfLines={1} style={{ color: color.text[isAvailable ? 80 : 60] }}>
        {menu.name}
      </TextMediumSm>
    </RowView>
  );
}
