import { businessCurrencyPort } from "@/formats/currencies";
import { readState } from "@/foundation/state/appStore";
import { useAppSelector } from "@/foundation/state/storeHooks";
import { ModalName } from "@/kit/modals/ModalName";
import { onDemand } from "@/kit/onDemand";
import { bookingPort } from "@/kit/pickers/pickerPorts";
import { businessThemePort } from "@/kit/theme/useBusinessTheme";
import type { Feature } from "@/services/Feature";
import type { ClientBusinessState } from "./client/ClientBusinessState";
import type { WalletState } from "./wallet/walletSlice";

/** No slice of this feature is start code: each joins the store when its module loads. */
interface LoadedSlices {
  client?: ClientBusinessState;
  wallet?: WalletState;
}

export const business: Feature = {
  modals: {
    [ModalName.CLIENT_CHOOSE_MENU_OPTION_MODAL]: onDemand(
      () => import("./menu/ClientChooseMenuOptionModal"),
      "ClientChooseMenuOptionModal",
    ),
    [ModalName.FREE_UTILITY_MENU_MODAL]: onDemand(() => import("./menu/FreeUtilityMenuModal"), "FreeUtilityMenuModal"),
    [ModalName.CLIENT_EDIT_MENU_SIZE_MODAL]: onDemand(
      () => import("./cart/ClientEditMenuSizeModal"),
      "ClientEditMenuSizeModal",
    ),
    [ModalName.CLIENT_CART_DETAIL]: onDemand(() => import("./cart/ClientCartDetailModal"), "ClientCartDetailModal"),
    [ModalName.KIOSK_ORDER]: onDemand(() => import("./cart/KioskOrderPopup"), "KioskOrderPopup"),
    [ModalName.KIOSK_CHOOSE_BOOKING_MODAL]: onDemand(
      () => import("./cart/KioskChooseBookingModal"),
      "KioskChooseBookingModal",
    ),
    [ModalName.DEPOSIT_WARNING_MODAL]: onDemand(() => import("./booking/DepositWarningModal"), "DepositWarningModal"),
    [ModalName.CANCEL_BILL_REASON_MODAL]: onDemand(
      () => import("./booking/BillCancelReasonModal"),
      "BillCancelReasonModal",
    ),
    [ModalName.BOOKING_REQUEST_MODAL]: onDemand(() => import("./booking/BookingRequestModal"), "BookingRequestModal"),
    [ModalName.PERSON_AMOUNT_MODAL]: onDemand(() => import("./booking/PersonAmountModal"), "PersonAmountModal"),
    [ModalName.HOTEL_ROOM_LIST_MODAL]: onDemand(() => import("./booking/HotelRoomListModal"), "HotelRoomListModal"),
    [ModalName.HOTEL_ROOM_TYPE_LIST_MODAL]: onDemand(
      () => import("./booking/HotelRoomTypeModal"),
      "HotelRoomTypeModal",
    ),
    [ModalName.INSTALL_APP_MODAL]: onDemand(() => import("./info/InstallAppModal"), "InstallAppModal"),
    [ModalName.ADMIN_VOUCHER_DETAIL]: onDemand(
      () => import("./info/AdminVoucherDetailSheet"),
      "AdminVoucherDetailSheet",
    ),
    [ModalName.My_BENEFIT_LIST_MODAL]: onDemand(() => import("./info/MyBenefitListModal"), "MyBenefitListModal"),
    [ModalName.CUSTOMER_MANAGER_ANNOTATION_MODAL]: onDemand(
      () => import("./info/CustomerManagerAnnotationModal"),
      "CustomerManagerAnnotationModal",
    ),
  },
  install() {
    businessThemePort.fill({
      useOwnTheme: (businessId) => useAppSelector(({ client }: LoadedSlices) => client?.customThemes[businessId]),
    });
    businessCurrencyPort.fill((businessId) => readState(({ wallet }: LoadedSlices) => wallet?.currency[businessId]));
    bookingPort.fill({
      async fetchBookingTableTimes(request) {
        const { OrderService } = await import("@/services/api/OrderService");
        return OrderService.fetchBookingTableTimes(request);
      },
      async getTodayWorkingTime(request) {
        const { BusinessOwnerService } = await import("@/services/api/BusinessOwnerService");
        return BusinessOwnerService.getTodayWorkingTime(request);
      },
    });
  },
};
