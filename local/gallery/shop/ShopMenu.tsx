/*
 * Draws a business's menu as one section per category, with picture, name, price and an order
 * control in each row. It holds no state and gets everything from the business it is given. Items
 * that are not available show a sold-out note in place of the quantity control.
 */
import { ChooseMenuQuantity } from "@/business/menu/ChooseMenuQuantity";
import { getMenuItemAvatar, isMenuItemAvailable } from "@/business/menu/menuItems";
import { MenuItemName, MenuPicture, MenuRow, MenuRowTexts } from "@/business/menu/menuPieces";
import type { Business } from "@/business/vocabulary/businesses";
import { formatMoney } from "@/formats/currencies";
import { PlainScrollView } from "@/kit/layout/views";
import { TextBoldSm, TextSmGrey, TextXsGrey } from "@/kit/text/variants";
import { Spacing } from "@/kit/theme/tokens";

/**
 * The business id goes along with each item to the name and the quantity control, because the item
 * alone does not tell them the shop.
 */
export function ShopMenu({ business: { id: businessId, menu } }: { business: Business }) {
  // Utility categories are left out of the list. A missing menu gives undefined, and the scroll
  // view is then simply empty.
  const categories = menu?.category_data?.filter((category) => !category.is_utility);
  return (
    <PlainScrollView>
      {categories?.map(({ id, name, menu_items }) => (
        <section key={id} aria-label={name}>
          <TextBoldSm as="h3" autolink={false} style={{ padding: Spacing.md, paddingBottom: Spacing.xxs }}>
            {name}
          </TextBoldSm>
          {menu_items?.map((item) => (
            <MenuRow key={item.id}>
              <MenuPicture source={getMenuItemAvatar(item)} />
              <MenuRowTexts>
                <MenuItemName menu={item} businessId={businessId} />
                <TextSmGrey>{formatMoney(item.price, item.currency)}</TextSmGrey>
              </MenuRowTexts>
              {isMenuItemAvailable(item) ? (
                <ChooseMenuQuantity menu={item} businessId={businessId} needHideMinusButton />
              ) : (
                <TextXsGrey>Sold out</TextXsGrey>
              )}
            </MenuRow>
          ))}
        </section>
      ))}
    </PlainScrollView>
  );
}
