/*
 * Connects the business feature to the rest of the application without loading its heavy parts at
 * the start. Modals are imported when they are needed, and the two ports let the theme and
 * currency code ask for a business's own values without importing this feature's slices. Until a
 * slice is in the store, its port answers undefined.
 */
import { businessCurrencyPort } from "@/formats/currencies";
import { readState } from "@/foundation/state/appStore";
import { useAppSelector } from "@/foundation/state/storeHooks";
import { ModalName } from "@/kit/modals/ModalName";
import { onDemand } from "@/kit/onDemand";
import { businessThemePort } from "@/kit/theme/useBusinessTheme";
import type { Feature } from "@/services/Feature";
import type { ClientBusinessState } from "./client/ClientBusinessState";
import type { WalletState } from "./wallet/walletSlice";

/** This feature's slices are not loaded at the start. Each is added to the store when its module is loaded. */
interface LoadedSlices {
  /**
   * The state types come from type-only imports, which are erased in the build. An ordinary import
   * of a slice module would load the slice at the start.
   */
  client?: ClientBusinessState;
  wallet?: WalletState;
}

/**
 * All the modals share this one import, and the module system evaluates the module a single time.
 */
const loadModals = () => import("./modals");

export const business: Feature = {
  modals: {
    [ModalName.CLIENT_CHOOSE_MENU_OPTION_MODAL]: onDemand(loadModals, "ClientChooseMenuOptionModal"),
    [ModalName.FREE_UTILITY_MENU_MODAL]: onDemand(loadModals, "FreeUtilityMenuModal"),
    [ModalName.CLIENT_EDIT_MENU_SIZE_MODAL]: onDemand(loadModals, "ClientEditMenuSizeModal"),
    [ModalName.CLIENT_CART_DETAIL]: onDemand(loadModals, "ClientCartDetailModal"),
    [ModalName.KIOSK_ORDER]: onDemand(loadModals, "KioskOrderPopup"),
    [ModalName.KIOSK_CHOOSE_BOOKING_MODAL]: onDemand(loadModals, "KioskChooseBookingModal"),
    [ModalName.DEPOSIT_WARNING_MODAL]: onDemand(loadModals, "DepositWarningModal"),
    [ModalName.CANCEL_BILL_REASON_MODAL]: onDemand(loadModals, "BillCancelReasonModal"),
    [ModalName.BOOKING_REQUEST_MODAL]: onDemand(loadModals, "BookingRequestModal"),
    [ModalName.PERSON_AMOUNT_MODAL]: onDemand(loadModals, "PersonAmountModal"),
    [ModalName.HOTEL_ROOM_LIST_MODAL]: onDemand(loadModals, "HotelRoomListModal"),
    [ModalName.HOTEL_ROOM_TYPE_LIST_MODAL]: onDemand(loadModals, "HotelRoomTypeModal"),
    [ModalName.INSTALL_APP_MODAL]: onDemand(loadModals, "InstallAppModal"),
    [ModalName.ADMIN_VOUCHER_DETAIL]: onDemand(loadModals, "AdminVoucherDetailSheet"),
    [ModalName.My_BENEFIT_LIST_MODAL]: onDemand(loadModals, "MyBenefitListModal"),
    [ModalName.CUSTOMER_MANAGER_ANNOTATION_MODAL]: onDemand(loadModals, "CustomerManagerAnnotationModal"),
  },
  // Must run before the ports can give a business's own values.
  install() {
    // This is a hook, so it has to be called during rendering. In return, a mounted component
    // follows later changes of the theme.
    businessThemePort.fill({
      useOwnTheme: (businessId) => useAppSelector(({ client }: LoadedSlices) => client?.customThemes[businessId]),
    });
    // A plain read that can be called outside components. It subscribes to nothing, so a caller
    // sees a new currency only when it asks again.
    businessCurrencyPort.fill((businessId) => readState(({ wallet }: LoadedSlices) => wallet?.currency[businessId]));
  },
};
