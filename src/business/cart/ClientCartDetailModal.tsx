/*
 * Shows the cart of one business in a bottom sheet, with its lines above an order bar. The sheet
 * is opened with the properties of such a bar and hands them on to its own. List and bar both read
 * the lines from the store by the same business id, so a change in the list shows up in the total
 * while the sheet is open.
 */
import { removeAllMenuSelected } from "@/business/ordering/orderSlice";
import { useMenuListSelected } from "@/business/ordering/useMenuListSelected";
import { selectBusinessCurrency, type WalletState } from "@/business/wallet/walletSlice";
import { useAppDispatch, useAppSelector } from "@/foundation/state/storeHooks";
import { BottomSheet } from "@/kit/dialogs/BottomSheet";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { ModalName, type ShownModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { BusinessThemeProvider } from "@/kit/theme/BusinessThemeProvider";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { useTranslator } from "@/locales/translator";
import { CartLineList } from "./CartMenuItemRow";
import { MenuCartBar, type MenuCartBarProperties } from "./MenuCartBar";

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    /** The properties of the bar that opens it, so that both order the same. */
    [ModalName.CLIENT_CART_DETAIL]: Omit<MenuCartBarProperties, "onPressCart">;
  }
}

const close = () => modalManager.close(ModalName.CLIENT_CART_DETAIL);

export function ClientCartDetailModal(bar: ShownModal<ModalName.CLIENT_CART_DETAIL>) {
  const { businessId, onMenuSelected } = bar;
  const { t } = useTranslator();
  const { color } = useTheme();
  const dispatch = useAppDispatch();
  const lines = useMenuListSelected(businessId);
  // Used only when the opener has passed no currency.
  const currency = useAppSelector((state: { wallet: WalletState }) => selectBusinessCurrency(state, businessId));

  function emptyCart() {
    // The removal is limited to this business, so lines of other businesses stay in the cart.
    dispatch(removeAllMenuSelected(businessId));
    close();
  }

  return (
    <BusinessThemeProvider businessId={businessId}>
      <BottomSheet onClose={close}>
        <MyModalHeader
          title={t("title_client_cart_detail_menu_selected")}
          rightText={t("btn_client_cart_detail_clean_all")}
          rightTextStyle={{ color: color.accents.primary }}
          onRightPress={emptyCart}
        />
        <CartLineList lines={lines} businessId={businessId} height={288} />
        <MenuCartBar
          {...bar}
          currency={bar.currency ?? currency}
          onMenuSelected={(chosen) => {
            // This handler comes after the spread and so replaces the one in bar. It closes the
            // sheet first and then passes the choice on to the opener's handler, if there is one.
            close();
            onMenuSelected?.(chosen);
          }}
        />
      </BottomSheet>
    </BusinessThemeProvider>
  );
}
