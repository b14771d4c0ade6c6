/** What the PIN screen asks for. */
export enum PinCodeScreenType {
  /** A first PIN. */
  TYPE_SETUP = "TYPE_SETUP",
  TYPE_PAYMENT = "TYPE_PAYMENT",
  /** A new PIN, after the account's password was checked. */
  TYPE_FORGET = "TYPE_FORGET",
  /** A new PIN, when the user forgot the old one while being asked for it. */
  TYPE_FORGET_FOR_PAYMENT = "TYPE_FORGET_FOR_PAYMENT",
  /** The present PIN, before a change. */
  TYPE_CHANGE = "TYPE_CHANGE",
  TYPE_CHANGE_NEW = "TYPE_CHANGE_NEW",
  /** The present PIN, which the service checks at once. */
  TYPE_VALIDATE = "TYPE_VALIDATE",
}
