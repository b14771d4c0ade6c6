/** The `action_from` of an order or an account: the kind of client that acted. */
export enum ClientKind {
  APP = "app",
  TABLET = "tablet",
  POS = "pos",
}
