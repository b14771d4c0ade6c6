/** What the screen that takes a verification code is opened for. */
export enum OtpScreenType {
  SIGN_UP = "SIGN_UP",
  FORGOT_PASSWORD = "FORGOT_PASSWORD",
  FORGOT_PINCODE = "FORGOT_PINCODE",
  CHANGE_PHONE_NUMBER = "CHANGE_PHONE_NUMBER",
}
