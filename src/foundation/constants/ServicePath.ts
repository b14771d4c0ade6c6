/** Paths that several callers must agree on, each relative to the base address of its service. */
export enum ServicePath {
  /** The one call that carries the temporary token of a registration. */
  PASSWORD_SETUP = "password/setup",
  TOKEN_REFRESH = "token/refresh",
  BLOCK = "/account/block",
  UNBLOCK = "/account/unblock",
  BLOCK_LIST = "/account/block-list",
  GET_LOCALIZE = "get-localize",
  UPLOAD = "upload",
  UPDATE_BUSINESS_SETTINGS = "owner/setting/update-settings",
  PRICE_ADJUSTMENT_LIST = "owner/product/price-adjustment/list",
}
