/** The action of the cart's order button. It is not in the bar, because it continues after the bar is unmounted. */
import { navigateToCreateBooking } from "@/business/booking/navigateToCreateBooking";
import type { ClientBusinessState } from "@/business/client/ClientBusinessState";
import { selectClientBusiness } from "@/business/client/clientSlice";
import { buildOrderRequest, mapMenuSizeToOrderMenuListRequest } from "@/business/ordering/buildOrderRequest";
import { sumPrices } from "@/business/ordering/cartLines";
import type { OrderOptions } from "@/business/ordering/createOrder";
import { InstallAppType } from "@/business/vocabulary/installApp";
import type { CartItem } from "@/business/vocabulary/menus";
import type { OrderData } from "@/business/vocabulary/OrderRequest";
import { OrderAction, OrderEntryTab } from "@/business/vocabulary/orders";
import type { Product } from "@/business/vocabulary/products";
import { getBookingSource } from "@/formats/BookingSource";
import { formatMoney } from "@/formats/currencies";
import { now } from "@/formats/dates/dateValue";
import { formatYmd } from "@/formats/dates/formatDate";
import { formatWorkingTimeSummary } from "@/formats/formatWorkingTimeSummary";
import { isNullOrEmpty } from "@/foundation/emptiness";
import { format } from "@/foundation/format";
import { readState } from "@/foundation/state/appStore";
import { AlertIconType, showAlert } from "@/kit/dialogs/showAlert";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { navigate } from "@/kit/navigation/navigation";
import { RouteName } from "@/kit/navigation/RouteName";
import { translator } from "@/locales/translator";
import { BusinessOwnerService } from "@/services/api/BusinessOwnerService";
import type { DayWorkingTime } from "@/services/api/business/records";
import { alertLostConnection } from "@/services/requests/actionFailure";
import { underFirmOverlay } from "@/services/requests/underOverlay";
import { getKioskOrderTypeOptions, isBeautyBusiness, KioskOrderType } from "./orderTypeOptions";

/**
 * Taken from the translator once for the whole module, while the texts themselves are looked up at
 * each call, when an alert or warning is actually shown.
 */
const { t } = translator;

/**
 * Only NONE is ever compared, in `book`. An absent `bookingType` therefore acts like CHOOSE_TABLE:
 * with an empty table it leads to the selection screen.
 */
export enum ChooseBookingMode {
  NONE = "NONE",
  CHOOSE_TABLE = "CHOOSE_TABLE",
}

/**
 * The first given one of `groupId`, `needShowModalAction`, `tableData` and `onMenuSelected` determines what happens.
 */
export interface OrderContext {
  businessId?: string;
  /** The present group order to which the cart is added. */
  groupId?: string;

  /** Whether the customer chooses between eating in, take-away and so on. */
  needShowModalAction?: boolean;
  /** Whether delivery can be offered. */
  isShipping?: boolean;
  isInWorkingTime?: boolean;

  /** The customer's table or room or, with `isBookingNow`, the one to book. Empty if it still has to be chosen. */
  tableData?: Partial<Product>;
  isBookingNow?: boolean;
  bookingType?: ChooseBookingMode;
  /** The minimum total of the cart for a booking. */
  minimumDeposit?: number;
  currency?: string;

  onMenuSelected?(lines: CartItem[]): void;
}

/**
 * The context plus what the cart itself supplies. `checkPayment` is the exit for orders, whereas
 * bookings leave through navigation and `onMenuSelected` merely receives the lines.
 */
interface Cart extends OrderContext {
  lines: CartItem[];
  isPrePayment: boolean;
  checkPayment(options: OrderOptions): Promise<void>;
}

/**
 * Partial on purpose of its type: the kinds without an entry, such as RESERVATION or STAY, have no
 * serving action here, and `serveAs` stops when the lookup yields nothing.
 */
const SERVING_KINDS: Partial<Record<KioskOrderType, { action: OrderAction; invitation: InstallAppType }>> = {
  [KioskOrderType.AT_STORE]: { action: OrderAction.AT_STORE, invitation: InstallAppType.AT_STORE },
  [KioskOrderType.TAKE_AWAY]: { action: OrderAction.TAKE_AWAY, invitation: InstallAppType.TAKE_AWAY },
  [KioskOrderType.SHIPPING]: { action: OrderAction.SHIPPING, invitation: InstallAppType.SHIP },
};

/**
 * `fields` is spread last, so a caller can add a key such as `table_id` and would also override
 * the business or the order data by using the same key.
 */
const requestOf = ({ businessId, lines }: Cart, action: OrderAction, fields?: OrderData) =>
  buildOrderRequest(action, {
    business_id: businessId,
    order_data: mapMenuSizeToOrderMenuListRequest(lines),
    ...fields,
  });

/**
 * Runs exactly one branch. An empty object counts as a given `tableData`, because it is truthy;
 * that is how a booking without a chosen table still reaches `book`.
 */
export async function orderCart(cart: Cart): Promise<void> {
  const { groupId, tableData, lines, checkPayment } = cart;
  if (groupId) {
    // With an empty cart the request is built but not used, so pressing the button for a group
    // order without lines has no effect.
    const request = requestOf(cart, OrderAction.ORDER, { group_order_id: groupId });
    if (lines.length > 0) await checkPayment({ request, tabSelected: OrderEntryTab.CHAT });
  } else if (cart.needShowModalAction) {
    // This branch loads today's working time before it can show or decide anything, hence the
    // overlay around the whole step.
    await underFirmOverlay("chooseServingKind", () => chooseServingKind(cart), alertLostConnection);
  } else if (tableData && cart.isBookingNow) {
    // Not awaited, since `book` only opens a modal or navigates; payment is not started from here.
    book(cart, tableData);
  } else if (tableData) {
    await checkPayment({ request: requestOf(cart, OrderAction.STAY, { table_id: tableData.id }) });
  } else {
    cart.onMenuSelected?.(lines);
  }
}

/**
 * After the named fields are taken out, `cart` holds the rest, of which `currency`, `bookingType`
 * and `isPrePayment` are read. A missing minimum becomes 0, which switches the deposit test off.
 */
function book({ businessId, lines, minimumDeposit = 0, ...cart }: Cart, table: Partial<Product>): void {
  const totalPrice = sumPrices(lines);
  // Serves both paths: called directly with the known table, or handed to the selection screen,
  // which supplies the product later. The lines and total are those from the moment of the press.
  const openBooking = (product: Partial<Product>) =>
    navigateToCreateBooking({
      businessId,
      product,
      productId: product.id,
      source: getBookingSource(product),
      order_data: lines,
      totalPrice,
      is_pre_payment: cart.isPrePayment,
    });

  // Tested before a table is chosen, so that the customer doesn't pick one in vain. With a minimum
  // of 100, a total of 80 opens the warning, while exactly 100 goes on to the booking.
  if (minimumDeposit > 0 && totalPrice < minimumDeposit) {
    const deposit = formatMoney(minimumDeposit, cart.currency);
    const description = format(t("title_popup_noti_deposit_warning_min_value"), deposit);
    modalManager.open(ModalName.DEPOSIT_WARNING_MODAL, { description });
  } else if (cart.bookingType !== ChooseBookingMode.NONE && isNullOrEmpty(table)) {
    // An empty table with mode NONE skips this screen and opens the booking with no product id.
    navigate(RouteName.PRODUCT_SELECT_BOOKING_SCREEN, { businessId, didSelectedItem: openBooking });
  } else {
    openBooking(table);
  }
}

/**
 * Either serves the single possible kind at once or lets the customer choose in a modal. Both ways
 * end in `serveAs`, unless the single kind meets closed hours.
 */
async function chooseServingKind(cart: Cart): Promise<void> {
  const { businessId, isInWorkingTime, isShipping = false } = cart;
  const business = readState((state: { client: ClientBusinessState }) => selectClientBusiness(state, businessId));
  // If the business isn't in the state, its areas are undefined and all three kinds are offered.
  const options = getKioskOrderTypeOptions(business?.business_areas);
  const today = { business_id: businessId ?? "", date: formatYmd(now()) };
  // Awaited before the cart modal closes: if the request fails, the function ends here and the
  // cart stays open. The result is needed by the warning as well as by the modal.
  const workingTime = await BusinessOwnerService.getTodayWorkingTime(today);

  // Yields the type, or a falsy value if there is a choice. A business with WHOLESALE as its one
  // area gives SHIPPING; a beauty business also has one option but still gets the modal.
  const onlyKind = options.length === 1 && !isBeautyBusiness(business?.business_areas) && options[0]?.type;
  // An undefined `isInWorkingTime` counts as closed and leads to the warning.
  if (onlyKind) return isInWorkingTime ? serveAs(onlyKind, cart) : warnOfClosing(workingTime);

  modalManager.close(ModalName.CLIENT_CART_DETAIL);
  // `notTakeAway` becomes true as soon as one line's menu can't be taken away; an empty cart gives
  // false. Opening hours aren't tested on this path, but passed to the modal.
  modalManager.open(ModalName.KIOSK_ORDER, {
    businessId,
    business,
    data: options,
    product: cart.tableData,
    isShipping,
    isInWorkingTime,
    workingTime,
    notTakeAway: cart.lines.some(({ originMenu }) => !originMenu.can_take_away),
    // Keeps the `cart` of the press, so the order is built from those lines even though the cart's
    // own modal has been closed.
    onPress: (type) => serveAs(type, cart),
  });
}

function warnOfClosing(workingTime: DayWorkingTime): void {
  showAlert({
    iconType: AlertIconType.WARNING,
    title: t("title_warning_modal_business_working_time"),
    message: format(t("title_warning_modal_business_working_time_desc"), formatWorkingTimeSummary(workingTime)),
    buttons: [{ text: t("btn_warning_modal_business_working_time") }],
  });
}

/**
 * Reached from the modal's press or directly for a single kind. The kind modal is closed first,
 * before the invitation opens.
 */
function serveAs(type: KioskOrderType, cart: Cart): void {
  modalManager.close(ModalName.KIOSK_ORDER);
  const kind = SERVING_KINDS[type];
  if (!kind) return;
  // Deferred until the invitation calls it, so neither the request nor the payment starts before
  // that. An empty cart is refused for SHIPPING alone; the other kinds go on to `checkPayment`.
  const callback = () =>
    type === KioskOrderType.SHIPPING && cart.lines.length === 0
      ? showAlert({ message: t("msg_client_menu_shipping_empty") })
      : cart.checkPayment({ request: requestOf(cart, kind.action) });
  modalManager.open(ModalName.INSTALL_APP_MODAL, { type: kind.invitation, callback });
}
