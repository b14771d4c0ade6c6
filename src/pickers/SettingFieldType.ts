/** The look of a picker field. */
export enum SettingFieldType {
  Line,
  TwoLine,
  SecondaryButton,
  TextButton,
  FilterAdminBooking,
  FilterAdminBill,
}
