/** The `acc_type` of a user. A profile made only for an open chat is anonymous. */
export enum AccountKind {
  anonymous = "anonymous",
  normal = "normal",
}
