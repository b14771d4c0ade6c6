/** VAN means a card terminal at the counter. Note that three values differ from their names. */
export enum PaymentMethod {
  CASH = "CASH",
  KG_CARD = "KG_CARD",
  TOSS_CARD = "TOSS_CARD",
  TOSS_VBANK = "TOSS_VBANK",
  COD = "COD",
  VAN_CARD = "VAN_CARD",
  VAN_CASH = "VAN_CASH",
  VAN_JTDAEMON_CARD = "VAN_JTNET_CARD",
  VAN_JTDAEMON_CASH = "VAN_JTNET_CASH",
  MOBILE = "MOBILE",
  DIRECT = "DIRECT",
  AT_COUNTER = "AT_COUNTER",
  VIRTUAL_MOBILE = "VIRTUAL_MOBILE",
  TRANSFER = "TRANSFER",
  PAYMENT_VIA_QR = "QR",
  ZENTU_PAY = "ZENTU_PAY",
}

/** When a business wants to be paid. */
export enum RequestPaymentMethod {
  PAY_FIRST = "pay_first",
  PAY_LATER = "pay_later",
}

export enum PaymentStatus {
  NO_NEED_PAYMENT = "NO_NEED_PAYMENT",
  WAITING_PAYMENT = "WAITING_PAYMENT",
  PAID = "PAID",
  PENDING_CANCEL = "PENDING_CANCEL",
  CANCELLED = "CANCELLED",
  REJECTED_CANCEL = "REJECTED_CANCEL",
  BOOM = "BOOM",
  PAYMENT_CANCELLING = "PAYMENT_CANCELLING",
  DELIVERED = "DELIVERED",
}

export enum PaymentSource {
  POINT = "POINT",
  WALLET = "WALLET",
  BENEFIT = "BENEFIT",
}

export enum PaymentResultCode {
  SUCCESS = "0000",
}

export enum TransactionKind {
  DEPOSIT = "DEPOSIT",
  ORDER = "ORDER",
  BILL = "BILL",
  HISTORY = "HISTORY",
  CHECKIN = "CHECKIN",
  CANCEL = "CANCEL",
}

/** Whether the payment is made in the app, with a registered card and the PIN. */
export const isInAppPay = (method: string | null | undefined): boolean => method === PaymentMethod.ZENTU_PAY;
