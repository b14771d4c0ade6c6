/** The type of order for which a customer is asked to install the app. */
export enum InstallAppType {
  QUEUE = "QUEUE",
  TAKE_AWAY = "TAKE_AWAY",
  SHIP = "SHIP",
  PAYMENT = "PAYMENT",
  AT_STORE = "AT_STORE",
}

export enum InstallAppResult {
  APP_NOT_INSTALL = "APP_NOT_INSTALL",
  APP_NOT_FOUND_IN_MARKET = "APP_NOT_FOUND_IN_MARKET",
  OTHER = "OTHER",
}
