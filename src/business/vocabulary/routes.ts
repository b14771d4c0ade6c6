/**
 * Parameters of the screens for ordering and booking. The app does not have these screens; a host has to add them. An
 * accepted order removes those on which it was placed from the stack.
 */
import type { OpaqueRecord } from "@/database/schema/columns";
import type { BookingSource } from "@/formats/BookingSource";
import type { CurrencyCode } from "@/formats/currencies";
import type { DateInput } from "@/formats/dates/dateValue";
import type { OrderPreview } from "@/services/api/OrderService";
import type { CartItem } from "./menus";
import type { OrderData, OrderRequest } from "./OrderRequest";
import type { Order, OrderEntryTab } from "./orders";
import type { Product, RentType } from "./products";

export interface BookingParameters {
  product?: Partial<Product>;
  productId?: string;
  businessId?: string;
  source?: BookingSource;
  rentType?: RentType;
  /** The query of the link by which the screen was opened. */
  queryData?: { booking_type?: RentType };
  order_data?: CartItem[];
  totalPrice?: number;
  is_pre_payment?: boolean;
}

declare module "@/kit/navigation/RouteName" {
  interface RouteParameters {
    /** Nothing has been ordered yet. The screen has to call `createOrder` with the request. */
    [RouteName.KIOSK_PRE_PAYMENT_SCREEN]: { previewRequest: OrderRequest; preOrderDetail: OrderPreview };
    /** The chosen time is the second argument of the callback. */
    [RouteName.CLIENT_KIOSK_WAITING_TIME_SCREEN]: {
      businessId?: string;
      callback(choice: unknown, time?: DateInput | null): void;
    };
    /**
     * `source` is the page's HTML. The cart of `businessId` is still full: the screen must empty it once the order is
     * paid.
     */
    [RouteName.PAYMENT_WITH_WEBVIEW_SCREEN]: {
      source: string;
      needGoback: boolean;
      tabSelected: OrderEntryTab;
      isPayAgain: boolean;
      businessId?: string;
    };
    /** The cart of `businessId` is still full: the screen must empty it once the order is paid. */
    [RouteName.ADMIN_WAITING_PAYMENT_VIA_VAN_SCREEN]: OpaqueRecord & {
      orderKey: string;
      amount: string | number;
      currency?: CurrencyCode;
      paymentMethod: Order["payment_method"];
      businessId?: string;
    };
    [RouteName.PAYMENT_SUCCESS_SCREEN]: { orderId?: string; isShipping: boolean };
    [RouteName.MESSAGE_ORDER_SCREEN]: { groupId: string; tabSelected: OrderEntryTab; key: string };
    /** For a customer who has a group order at this business already. */
    [RouteName.KIOSK_REQUEST_STAY_SCREEN]: {
      groupId: string;
      userInfo: Pick<OrderData, "person_name" | "person_phone" | "channels">;
    };

    /** For hotels. */
    [RouteName.CLIENT_BOOKING_CREATE_NEW]: BookingParameters;
    [RouteName.CLIENT_BOOKING_CREATE]: BookingParameters;
    [RouteName.PRODUCT_SELECT_BOOKING_SCREEN]: { businessId?: string; didSelectedItem(product: Product): void };
    [RouteName.PRODUCT_DETAIL]: { productId: string };
  }
}
