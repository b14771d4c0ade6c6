/** What a code or a password is checked for, as the auth service numbers it. */
export enum OtpPurpose {
  REGISTER = 1,
  LOGIN = 2,
  FORGOT_PASSWORD = 3,
  CHANGE_PASSWORD = 4,
  DEACTIVATE_ACCOUNT = 5,
  DELETE_ACCOUNT = 6,
  CHANGE_PHONE = 7,
  VERIFY_EMAIL = 8,
  FORGOT_PINCODE = 9,
  CHANGE_EMAIL = 10,
}
