/** The screens that can follow an order. */
import type { OrderRequest } from "@/business/vocabulary/OrderRequest";
import { type GroupOrder, type Order, OrderEntryTab } from "@/business/vocabulary/orders";
import { PaymentMethod } from "@/business/vocabulary/payments";
import type { OpaqueRecord } from "@/database/schema/columns";
import type { CurrencyCode } from "@/formats/currencies";
import { isNotNullOrEmpty } from "@/foundation/emptiness";
import { appStore } from "@/foundation/state/appStore";
import { getCurrentRoutes, navigate, reset } from "@/kit/navigation/navigation";
import { RouteName } from "@/kit/navigation/RouteName";
import { getOrderData } from "./buildOrderRequest";
import { insertOrUpdateGroups } from "./orderSlice";

/** Ordering needs all of these routes, because the service's answer decides which one is opened. */
export const ORDER_ROUTES = [
  RouteName.KIOSK_PRE_PAYMENT_SCREEN,
  RouteName.CLIENT_KIOSK_WAITING_TIME_SCREEN,
  RouteName.PAYMENT_WITH_WEBVIEW_SCREEN,
  RouteName.ADMIN_WAITING_PAYMENT_VIA_VAN_SCREEN,
  RouteName.PAYMENT_SUCCESS_SCREEN,
  RouteName.MESSAGE_ORDER_SCREEN,
  RouteName.KIOSK_REQUEST_STAY_SCREEN,
] as const;

/** The screens on which an order is placed. */
const ORDERING_STEPS: readonly string[] = [
  RouteName.KIOSK_PRE_PAYMENT_SCREEN,
  RouteName.CLIENT_KIOSK_WAITING_TIME_SCREEN,
  RouteName.KIOSK_REQUEST_STAY_SCREEN,
  RouteName.CLIENT_BOOKING_CREATE_NEW,
  RouteName.CLIENT_BOOKING_CREATE,
];

/** Call it after an accepted order has opened its screen. Otherwise, one step back, the same button orders again. */
export const closeOrderingSteps = (): void =>
  reset(getCurrentRoutes().filter(({ name }) => !ORDERING_STEPS.includes(name)));

const VAN_METHODS: readonly (PaymentMethod | undefined)[] = [
  PaymentMethod.VAN_CARD,
  PaymentMethod.VAN_CASH,
  PaymentMethod.VAN_JTDAEMON_CARD,
  PaymentMethod.VAN_JTDAEMON_CASH,
];

export const isVanPayment = (method: Order["payment_method"]): boolean => VAN_METHODS.includes(method?.type);

/** After a new order, the tab with the messages is shown instead of the wanted one. */
export function resolveOrderTab(request: OrderRequest, wanted?: OrderEntryTab): OrderEntryTab {
  const { order_data, order_id } = getOrderData(request);
  if (isNotNullOrEmpty(order_data) || isNotNullOrEmpty(order_id)) return OrderEntryTab.CHAT;
  return wanted ?? OrderEntryTab.MENU;
}

export function openMessageOrder(groupOrder: GroupOrder, tabSelected: OrderEntryTab): void {
  appStore.dispatch(insertOrUpdateGroups([groupOrder]));
  navigate(RouteName.MESSAGE_ORDER_SCREEN, { groupId: groupOrder.id, tabSelected, key: groupOrder.id });
}

export function openStayRequest(groupOrder: GroupOrder, request: OrderRequest): void {
  const { person_name, person_phone, channels } = request.stay_data ?? {};
  appStore.dispatch(insertOrUpdateGroups([groupOrder]));
  navigate(RouteName.KIOSK_REQUEST_STAY_SCREEN, {
    groupId: groupOrder.id,
    userInfo: { person_name, person_phone, channels },
  });
}

interface VanPayment {
  paymentMethod: Order["payment_method"];
  orderKey: string;
  amount?: string;
  currency?: CurrencyCode;
  /** The business whose cart was ordered. */
  businessId?: string;
  otherRequestData?: OpaqueRecord;
  /** Called instead if the payment is not made at a terminal. */
  callback?(): void;
}

export function navigateToVanPayment({ amount, otherRequestData, callback, ...payment }: VanPayment): void {
  if (!isVanPayment(payment.paymentMethod)) callback?.();
  else
    navigate(RouteName.ADMIN_WAITING_PAYMENT_VIA_VAN_SCREEN, { ...payment, amount: amount || 0, ...otherRequestData });
}
