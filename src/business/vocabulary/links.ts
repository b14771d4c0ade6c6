/** The types of targets of start links, QR codes and share links. */
export enum DeepLinkType {
  SERVER = "TABLE",
  BUSINESS = "BUSINESS",
  PRODUCT = "PRODUCT",
  QUEUE = "QUEUE",
  MY_TICKET = "MY_TICKET",
  JOIN_KIOSK_CHAT = "JOIN_KIOSK_CHAT",
  REFERRAL_ZENTU_CODE = "REFERRAL_ZENTU_CODE",
  VOUCHER = "VOUCHER",
  HOME = "HOME",
  SUPPORT_FOLDER = "SUPPORT_FOLDER",
  GO_TO_KIOSK = "GO_TO_KIOSK",
  ANNOUNCEMENT = "ANNOUNCEMENT",
  BUSINESS_QUEUE = "BUSINESS_QUEUE",
  GO_TO_BUSINESS_GROUP = "GO_TO_BUSINESS_GROUP",
  GO_TO_BUSINESS_ALMOST_EXPIRED = "GO_TO_BUSINESS_ALMOST_EXPIRED",
  STAMP_HISTORY = "STAMP_HISTORY",
  INSTALL_APP = "INSTALL_APP",
  REGISTER_REWARD_AFTER_FINISH_ORDER = "REGISTER_REWARD_AFTER_FINISH_ORDER",
  BUSINESS_VOUCHER_LIST = "BUSINESS_VOUCHER_LIST",
  ORDER_BILL_DETAIL = "ORDER_BILL_DETAIL",
  FRANCHISE_POST = "FRANCHISE_POST",
  PAYMENT_VIA_QR = "PAYMENT_VIA_QR",
  CHANNEL = "channel",
  PROFILE = "profile",
  REFERRAL = "referral",
  CHAT = "chat",
  OPEN_CHAT = "open_chat",
}

export enum QrKind {
  TABLE = "TABLE",
  QUEUE = "QUEUE",
  BUSINESS = "BUSINESS",
  BENEFIT = "BENEFIT",
  MENU_ITEM = "MENU_ITEM",
}

export enum QrChangeKind {
  ADMIN_CHANGE_BUSINESS_QR = "ADMIN_CHANGE_BUSINESS_QR",
  ADMIN_CHANGE_QUEUE_QR = "ADMIN_CHANGE_QUEUE_QR",
  ADMIN_CHANGE_BENEFIT_QR = "ADMIN_CHANGE_BENEFIT_QR",
  ADMIN_CHANGE_PRODUCT_QR = "ADMIN_CHANGE_PRODUCT_QR",
  ADMIN_CHANGE_MENU_QR = "ADMIN_CHANGE_MENU_QR",
  TAKE_QR_LINK = "TAKE_QR_LINK",
}

/**
 * Parses the parameters after the first "?", or in the whole text without one. Unlike `URLSearchParams`, it keeps "+"
 * and throws on a malformed escape.
 */
export function parseQueryString(url: string | null | undefined): Record<string, string | undefined> {
  if (!url) return {};
  const pieces = url.slice(url.indexOf("?") + 1).split("&");
  return Object.fromEntries(pieces.map((piece) => piece.split("=").map(decodeURIComponent)));
}
