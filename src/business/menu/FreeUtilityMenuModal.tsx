/*
 * Shows the items of a business's utility category and orders the chosen ones directly for a group
 * order. The choice is kept in the order slice: the steppers write to it, and the modal reads it
 * for the count, the button and the request. It is cleared on unmount, so the next opening starts
 * empty. While nothing is chosen, the same button runs the callback instead of ordering.
 */
import { memo } from "react";
import { buildOrderRequest, mapMenuSizeToOrderMenuListRequest } from "@/business/ordering/buildOrderRequest";
import { linesOf, sumQuantities } from "@/business/ordering/cartLines";
import { createOrder } from "@/business/ordering/createOrder";
import {
  type OrderState,
  removeUtilitiesMenuSelected,
  selectMenuGroup,
  selectUtilitiesSelected,
  setUtilitiesSelectorItem,
} from "@/business/ordering/orderSlice";
import { MenuEditMode, type MenuItem } from "@/business/vocabulary/menus";
import { OrderAction, OrderEntryTab } from "@/business/vocabulary/orders";
import { PaymentMethod } from "@/business/vocabulary/payments";
import { formatNumber } from "@/formats/numbers";
import { format } from "@/foundation/format";
import { useUnmount } from "@/foundation/hooks/useUnmount";
import { useAppDispatch, useAppSelector } from "@/foundation/state/storeHooks";
import { ButtonBar } from "@/kit/buttons/ButtonBar";
import { MyButton } from "@/kit/buttons/MyButton";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { MyEmptyView } from "@/kit/empty/MyEmptyView";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { PlainScrollView } from "@/kit/layout/views";
import { ModalName, type ShownModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { TextMediumSm } from "@/kit/text/variants";
import { BusinessThemeProvider } from "@/kit/theme/BusinessThemeProvider";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { useTranslator } from "@/locales/translator";
import { getMenuItemAvatar, isMenuItemAvailable } from "./menuItems";
import { MenuPicture, MenuRow } from "./menuPieces";
import { QuantityStepper } from "./QuantityStepper";

/**
 * Registers the properties under the modal's name, from which `ShownModal` derives those of the
 * component.
 */
declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.FREE_UTILITY_MENU_MODAL]: {
      businessId: string;
      /** The id of the table's group order. */
      groupId: string;
      /** Whether the user is on the staff. */
      isStaff?: boolean;
      /** Called by the button if nothing is chosen, for example `callStaff`. */
      callback?(): void;
    };
  }
}

const close = () => modalManager.close(ModalName.FREE_UTILITY_MENU_MODAL);

/**
 * `Object.values` builds a new array at each call. It stays outside the selector, because a
 * selector that returns a new array each time would look changed after every store update.
 */
const useChosenUtilities = () => Object.values(useAppSelector(selectUtilitiesSelected));

/**
 * The number makes a full circle: a press dispatches the new quantity, the store changes, and the
 * sum read from it comes back to the stepper. The key is just the item's id as text, since options
 * play no part here.
 */
export function UtilityQuantity({ menu, businessId }: { menu: MenuItem; businessId?: string }) {
  const dispatch = useAppDispatch();
  return (
    <QuantityStepper
      label={menu.name}
      businessId={businessId}
      quantityNumber={sumQuantities(linesOf(useChosenUtilities(), menu.id))}
      isNotDirectChange
      onQuantityChanged={(quantity) => dispatch(setUtilitiesSelectorItem({ idsCompare: `${menu.id}`, menu, quantity }))}
    />
  );
}

interface UtilityMenuRowProperties {
  menu: MenuItem;
  businessId?: string;
  /**
   * Without it, the row shows only the picture and the name.
   */
  canOrder?: boolean;
  /**
   * Makes the whole row inert, so it can be neither pressed nor focused.
   */
  isDisableItem?: boolean;
  /**
   * In the admin edit mode, the item is treated as available whatever its status and remaining
   * quantity.
   */
  chooseMenuType?: MenuEditMode;
}

/**
 * The stepper reads the store itself, so the row needs no quantity as a property. When a choice
 * renders the modal again, `memo` can therefore skip the rows, and only the steppers inside them
 * update.
 */
export const UtilityMenuRow = memo(function UtilityMenuRow({ menu, businessId, ...row }: UtilityMenuRowProperties) {
  const { color } = useTheme();
  const isAvailable = row.chooseMenuType === MenuEditMode.TYPE_ADMIN_EDIT || isMenuItemAvailable(menu);
  return (
    <MenuRow inert={row.isDisableItem}>
      <MenuPicture source={getMenuItemAvatar(menu)} />
      <TextMediumSm autolink={false} numberOfLines={1} style={{ flex: 1, color: color.text[isAvailable ? 80 : 60] }}>
        {menu.name}
      </TextMediumSm>
      {isAvailable && row.canOrder && <UtilityQuantity menu={menu} businessId={businessId} />}
    </MenuRow>
  );
});

/** Orders free items for a table, such as cutlery. If nothing is chosen, the button calls the staff. */
export function FreeUtilityMenuModal({
  businessId,
  groupId,
  isStaff,
  callback,
}: ShownModal<ModalName.FREE_UTILITY_MENU_MODAL>) {
  const { t } = useTranslator();
  const dispatch = useAppDispatch();
  const menuGroup = useAppSelector((state: { order: OrderState }) => selectMenuGroup(state, businessId));
  // Only the first utility category is used. A missing menu group or category gives an empty list,
  // which shows the empty view.
  const utilities = menuGroup?.category_data?.find((category) => category.is_utility)?.menu_items ?? [];
  const chosen = useChosenUtilities();
  // On unmount, because a navigation closes the modal without calling `close`.
  useUnmount(() => dispatch(removeUtilitiesMenuSelected()));

  // The request is built from the choice as it was at the last render. The modal closes only if
  // `createOrder` gives a truthy result; otherwise it stays open here with the choice still in the
  // store, so the user can press again.
  async function order() {
    const request = buildOrderRequest(OrderAction.ORDER, {
      business_id: businessId,
      group_order_id: groupId,
      order_data: mapMenuSizeToOrderMenuListRequest(chosen),
      payment_method: PaymentMethod.CASH,
    });
    if (await createOrder({ request, tabSelected: OrderEntryTab.CHAT, keepCart: true })) close();
  }

  // Without a callback, the button merely closes the modal.
  function call() {
    callback?.();
    close();
  }

  // `isStaff` changes only the title of the call button, not what it does.
  const button =
    chosen.length > 0
      ? { title: t("btn_client_menu_utilities_call_order"), onPress: order }
      : { title: t(isStaff ? "btn_chat_kiosk_call_customer" : "btn_chat_kiosk_call_staff"), onPress: call };

  // The count in the bar adds up pieces, not different items: 2 of one and 3 of another are shown
  // as 5.
  return (
    <BusinessThemeProvider businessId={businessId}>
      <MyModalFrame onClose={close} style={{ height: "80%" }}>
        <MyModalHeader title={t("title_client_menu_utilities_menu_request")} onRightPress={close} />
        <PlainScrollView>
          {utilities.map((menu) => (
            <UtilityMenuRow key={menu.id} menu={menu} businessId={businessId} canOrder />
          ))}
          {utilities.length === 0 && <MyEmptyView style={{ height: "100%" }} />}
        </PlainScrollView>
        <ButtonBar style={{ alignItems: "center" }}>
          <TextMediumSm role="status" numberOfLines={1} style={{ flex: 1 }}>
            {format(t("title_client_menu_utilities_selected_count"), formatNumber(sumQuantities(chosen)))}
          </TextMediumSm>
          <MyButton {...button} style={{ minWidth: 150 }} />
        </ButtonBar>
      </MyModalFrame>
    </BusinessThemeProvider>
  );
}
