/** The orders that the filter of a friend list's search bar chooses between. */
export enum ProfileSortType {
  NAME = "NAME",
  /** The most recent friendship first. */
  DATE = "DATE",
}
