import { followQuantity, linesOf, makeCartKey, sumQuantities } from "@/business/ordering/cartLines";
import { setMenuSelectorItem } from "@/business/ordering/orderSlice";
import { useMenuListSelected } from "@/business/ordering/useMenuListSelected";
import type { MenuItem } from "@/business/vocabulary/menus";
import { isNotNullOrEmpty } from "@/foundation/emptiness";
import { useAppDispatch } from "@/foundation/state/storeHooks";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { QuantityStepper } from "./QuantityStepper";

interface ChooseMenuQuantityProperties {
  menu: MenuItem;
  businessId?: string;
  /** For an item with options: it can have several lines, so a minus button would be ambiguous. */
  needHideMinusButton?: boolean;
  /** The key of one line in the cart. Without it, all lines of the item count. */
  idsCompare?: string;
  /** Changes the line's quantity at once, even if it has options. */
  directChangeQuantity?: boolean;
}

/** Shows and changes how many of a menu item are in the cart. For an item with options, it opens the option modal. */
export function ChooseMenuQuantity({ menu, businessId, idsCompare, ...chooser }: ChooseMenuQuantityProperties) {
  const dispatch = useAppDispatch();
  const lines = linesOf(useMenuListSelected(businessId), idsCompare ?? menu.id);
  const shown = sumQuantities(lines);
  const hasOptions = isNotNullOrEmpty(menu.options);

  function change(quantity: number) {
    const line = { idsCompare: idsCompare ?? makeCartKey(menu.id, menu.options), businessId, menu, quantity };
    if (!hasOptions) {
      dispatch(setMenuSelectorItem(line));
    } else if (chooser.directChangeQuantity && idsCompare) {
      const selectedOptions = followQuantity(lines[0]?.selected_options ?? [], shown, quantity);
      dispatch(setMenuSelectorItem({ ...line, selectedOptions }));
    } else {
      modalManager.open(ModalName.CLIENT_CHOOSE_MENU_OPTION_MODAL, { menu, businessId });
    }
  }

  return (
    <QuantityStepper
      label={menu.name}
      businessId={businessId}
      quantityNumber={shown}
      isNotDirectChange
      hideMinusButton={chooser.needHideMinusButton && hasOptions}
      onQuantityChanged={change}
    />
  );
}
