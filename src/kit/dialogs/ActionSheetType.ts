export enum ActionSheetType {
  /** A press picks the entry and closes the sheet. */
  DEFAULT = 0,
  RADIO = 1,
  CHECKBOX = 2,
}
