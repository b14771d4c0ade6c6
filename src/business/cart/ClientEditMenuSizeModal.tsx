/*
 * Lists the cart lines of a single menu item and offers to add another one with different options.
 * The lines are picked out of the business's cart on each render, so added, changed and removed
 * lines show up while the sheet stays open. The add button opens the options modal on top without
 * closing this sheet.
 */
import { BusinessSheet } from "@/business/menu/BusinessSheet";
import { linesOf } from "@/business/ordering/cartLines";
import { useMenuListSelected } from "@/business/ordering/useMenuListSelected";
import type { MenuItem } from "@/business/vocabulary/menus";
import { MyButton } from "@/kit/buttons/MyButton";
import { PlusIcon } from "@/kit/icons/PlusIcon";
import { ModalName, type ShownModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { CartLineList } from "./CartMenuItemRow";

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.CLIENT_EDIT_MENU_SIZE_MODAL]: { menu: MenuItem; businessId?: string };
  }
}

const close = () => modalManager.close(ModalName.CLIENT_EDIT_MENU_SIZE_MODAL);

/** The cart's lines for one menu item, one for each choice of options. */
export function ClientEditMenuSizeModal({ menu, businessId }: ShownModal<ModalName.CLIENT_EDIT_MENU_SIZE_MODAL>) {
  const { t } = useTranslator();
  // Holds the lines of all items at this business. They are narrowed down by menu.id further
  // below, and an item without an id gets the whole cart, since there is nothing to match the
  // lines with.
  const cart = useMenuListSelected(businessId);
  return (
    <BusinessSheet
      businessId={businessId}
      title={t("title_client_edit_number_menu_size")}
      onClose={close}
      style={{ height: 450 }}
    >
      <MyButton
        title={t("title_client_add_number_menu_size")}
        icon={<PlusIcon size={16} />}
        heightType={32}
        style={{ alignSelf: "end", margin: `${Spacing.sm}px ${Spacing.md}px 0` }}
        styleButton={{ paddingLeft: Spacing.xsm }}
        onPress={() => modalManager.open(ModalName.CLIENT_CHOOSE_MENU_OPTION_MODAL, { menu, businessId })}
      />
      <CartLineList lines={menu.id ? linesOf(cart, menu.id) : cart} businessId={businessId} height={350} />
    </BusinessSheet>
  );
}
