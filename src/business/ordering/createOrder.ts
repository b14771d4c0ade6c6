/**
 * Places an order. The service cannot recognise a repeated request, so only one request is under way at a time, and
 * nothing is ever sent again without a press of the user.
 */

import type { OrderRequest } from "@/business/vocabulary/OrderRequest";
import { type GroupOrder, GroupOrderType, OrderAction, type OrderEntryTab } from "@/business/vocabulary/orders";
import { isInAppPay } from "@/business/vocabulary/payments";
import type { OpaqueRecord } from "@/database/schema/columns";
import { type OptionalDate, toDate } from "@/formats/dates/dateValue";
import { attempt } from "@/foundation/attempt";
import { isNotNullOrEmpty, isNullOrEmpty } from "@/foundation/emptiness";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { logFailure } from "@/foundation/logFailure";
import { appStore } from "@/foundation/state/appStore";
import { AlertIconType, showAlert, showFeatureDevelopingAlert } from "@/kit/dialogs/showAlert";
import { hideLoading, showLoading } from "@/kit/feedback/loading";
import { withdrawFailure } from "@/kit/feedback/toasts";
import { hasScreen, navigate, push } from "@/kit/navigation/navigation";
import { RouteName } from "@/kit/navigation/RouteName";
import { translator } from "@/locales/translator";
import { type CreatedOrder, type OrderPreview, OrderService } from "@/services/api/OrderService";
import { ApiError } from "@/services/http/ApiError";
import { isPassingFailure } from "@/services/http/failureKinds";
import { ResponseCode } from "@/services/http/ResponseCode";
import { showActionFailure } from "@/services/requests/actionFailure";
import { getOrderData, withOrderData } from "./buildOrderRequest";
import { type Amount, checkCardRequired, requirePinForPayment } from "./inAppPayment";
import {
  closeOrderingSteps,
  isVanPayment,
  navigateToVanPayment,
  ORDER_ROUTES,
  openMessageOrder,
  openStayRequest,
  resolveOrderTab,
} from "./orderScreens";
import { removeAllMenuSelected } from "./orderSlice";

export interface OrderOptions {
  request: OrderRequest;
  /** The amount to pay. Unless it is exactly 0, an in-app payment requires a card and the PIN. */
  amount?: Amount;
  /** Whether the order is independent of the cart, which is then not emptied. */
  keepCart?: boolean;
  /** This and the next field are true by default. */
  needShowLoading?: boolean;
  needShowError?: boolean;
  tabSelected?: OrderEntryTab;
  /** Passed to the payment page. */
  isPayAgain?: boolean;
  /** Passed to the screen that waits for the terminal. */
  otherRequestData?: OpaqueRecord;
  /** Called when the group order's screen opens. */
  onSuccess?(groupOrder: GroupOrder): void;
  onError?(error: ApiError): void;
}

/** Null after a failure; undefined if nothing was sent yet, or if the order is of a kind without messages. */
type Outcome = CreatedOrder | null | undefined;

const PREVIEWED_WITHOUT_ITEMS = [OrderAction.CHECKIN, OrderAction.BILL];
const BEGINS_A_VISIT = [OrderAction.AT_STORE, OrderAction.TAKE_AWAY, OrderAction.STAY, OrderAction.SHIPPING];
const SHIPPED: readonly string[] = [GroupOrderType.SHIPPING, GroupOrderType.GOODS_MALL];
const WITHOUT_MESSAGES: readonly string[] = [...SHIPPED, GroupOrderType.AT_COUNTER_BENEFIT, GroupOrderType.BENEFIT];

let isUnderWay = false;

function mayBegin(): boolean {
  if (isUnderWay) return false;
  // Checked first, because navigating to a missing screen does nothing, and the order would be neither seen nor paid.
  if (ORDER_ROUTES.every(hasScreen)) return true;
  showFeatureDevelopingAlert();
  return false;
}

async function sendAlone<Answer>(send: () => Promise<Answer>, needShowLoading = true): Promise<Answer> {
  isUnderWay = true;
  if (needShowLoading) showLoading();
  for (const action of ["orderPreview", "createOrder"]) withdrawFailure(action);
  try {
    return await send();
  } finally {
    isUnderWay = false;
    hideLoading();
  }
}

async function fetchPreview(request: OrderRequest): Promise<OrderPreview> {
  if (isNullOrEmpty(getOrderData(request).order_data) && !PREVIEWED_WITHOUT_ITEMS.includes(request.action)) return {};
  return (await OrderService.orderPreview(request)).preview_data;
}

/** Requests the preview, then either places the order or opens the screen on which the customer confirms it. */
async function checkPayment(options: OrderOptions): Promise<void> {
  if (!mayBegin()) return;
  const { request } = options;
  const preview = await sendAlone(() => fetchPreview(request)).catch((error) =>
    showActionFailure("orderPreview", error),
  );
  if (!preview) return;

  const { business_id: businessId, group_order_id } = getOrderData(request);
  const beginsVisit = isNullOrEmpty(group_order_id) && BEGINS_A_VISIT.includes(request.action);
  if (preview.need_preview || (beginsVisit && (preview.total_dish ?? 0) > 0)) {
    navigate(RouteName.KIOSK_PRE_PAYMENT_SCREEN, { previewRequest: request, preOrderDetail: preview });
  } else if (beginsVisit) {
    const callback = (_choice: unknown, time: OptionalDate) =>
      createOrder({ ...options, request: withOrderData(request, { estimate_time: time ? toDate(time) : undefined }) });
    navigate(RouteName.CLIENT_KIOSK_WAITING_TIME_SCREEN, { businessId, callback });
  } else {
    await createOrder(options);
  }
}

const paymentCheck = { checkPayment };

/** The check does not depend on its caller, so it continues when that is unmounted. */
export const useCheckPayment = () => paymentCheck;

export async function createOrder(options: OrderOptions): Promise<Outcome> {
  if (!mayBegin()) return undefined;
  const { request, amount } = options;
  const { parent_payment_method, card_id } = getOrderData(request);
  const isInApp = isInAppPay(parent_payment_method);
  if (checkCardRequired(isInApp, card_id, amount)) return undefined;

  const submitWithPin = (pincode: string) =>
    mayBegin() && submitOrder({ ...options, request: withOrderData(request, { pincode }), needShowLoading: true });
  return requirePinForPayment(submitWithPin, isInApp, amount) ? undefined : submitOrder(options);
}

async function submitOrder(options: OrderOptions): Promise<Outcome> {
  let answer: CreatedOrder;
  try {
    answer = await sendAlone(() => OrderService.orderCreate(options.request), options.needShowLoading);
  } catch (error) {
    logFailure("orderCreate", error);
    // Any other error means that the session has ended, so there is nobody to tell.
    if (error instanceof ApiError) followFailure(error, options);
    return null;
  }
  // The order exists now, so a later error must not be shown as a failed order.
  try {
    return followAnswer(answer, options);
  } catch (error) {
    logFailure("submitOrder", error);
    return answer;
  } finally {
    closeOrderingSteps();
  }
}

function followAnswer(answer: CreatedOrder, options: OrderOptions): Outcome {
  const { request, isPayAgain = false, otherRequestData } = options;
  const { payment_html: source, order_key: orderKey, order } = answer;
  const tabSelected = resolveOrderTab(request, options.tabSelected);
  const { business_id, order_data } = getOrderData(request);
  const isFromCart = isNotNullOrEmpty(order_data) && !options.keepCart;
  const businessId = isFromCart ? business_id : undefined;

  if (isNotNullOrEmpty(source)) {
    push(RouteName.PAYMENT_WITH_WEBVIEW_SCREEN, { source, needGoback: true, tabSelected, isPayAgain, businessId });
    return answer;
  }
  if (isNotNullOrEmpty(orderKey) && order && isVanPayment(order.payment_method)) {
    const { payment_method: paymentMethod, currency } = order;
    const amount = order.amount?.toString();
    navigateToVanPayment({ paymentMethod, orderKey, amount, currency, businessId, otherRequestData });
    return answer;
  }

  if (isFromCart) appStore.dispatch(removeAllMenuSelected(business_id));

  const group = answer.group_order ?? order?.group_order;
  const hasMessages = group && !WITHOUT_MESSAGES.includes(group.type ?? "");
  if (hasMessages) {
    openMessageOrder(group, tabSelected);
    void attempt("createOrder onSuccess", () => options.onSuccess?.(group));
  } else {
    // Each type of group order has the name of the action that begins it.
    const isShipping = SHIPPED.includes(group?.type ?? request.action);
    navigate(RouteName.PAYMENT_SUCCESS_SCREEN, { orderId: order?.id, isShipping });
    if (group) return undefined;
  }
  eventBus.emit(AppEvent.ACTION_KIOSK, { groupId: group?.id ?? "", key: AppEvent.ACTION_KIOSK_ORDER_CREATED });
  return answer;
}

function findRunningGroupOrder({ code, data }: ApiError): GroupOrder | undefined {
  const hasOne = code === ResponseCode.PARTIAL_CONTENT || code === ResponseCode.MULTI_STATUS;
  return hasOne ? (data as CreatedOrder | null | undefined)?.group_order : undefined;
}

function followFailure(error: ApiError, { request, onError, needShowError = true }: OrderOptions): void {
  void attempt("createOrder onError", () => onError?.(error));
  // Without an answer from the order service, the order may exist.
  const mayExist = isPassingFailure(error);
  const running = findRunningGroupOrder(error);
  if (mayExist) showAlert({ iconType: AlertIconType.WARNING, message: translator.t("msg_client_order_not_confirmed") });
  else if (running) openStayRequest(running, request);
  else if (needShowError) showActionFailure("createOrder", error);
}
