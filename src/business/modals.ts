/** One module for all modals. A user often needs several, and separate loaders would add code to the start. */
export { BillCancelReasonModal } from "./booking/BillCancelReasonModal";
export { BookingRequestModal } from "./booking/BookingRequestModal";
export { DepositWarningModal } from "./booking/DepositWarningModal";
export { HotelRoomListModal } from "./booking/HotelRoomListModal";
export { HotelRoomTypeModal } from "./booking/HotelRoomTypeModal";
export { PersonAmountModal } from "./booking/PersonAmountModal";
export { ClientCartDetailModal } from "./cart/ClientCartDetailModal";
export { ClientEditMenuSizeModal } from "./cart/ClientEditMenuSizeModal";
export { KioskChooseBookingModal } from "./cart/KioskChooseBookingModal";
export { KioskOrderPopup } from "./cart/KioskOrderPopup";
export { AdminVoucherDetailSheet } from "./info/AdminVoucherDetailSheet";
export { CustomerManagerAnnotationModal } from "./info/CustomerManagerAnnotationModal";
export { InstallAppModal } from "./info/InstallAppModal";
export { MyBenefitListModal } from "./info/MyBenefitListModal";
export { ClientChooseMenuOptionModal } from "./menu/ClientChooseMenuOptionModal";
export { FreeUtilityMenuModal } from "./menu/FreeUtilityMenuModal";
