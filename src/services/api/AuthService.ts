/*
 * Turns account operations, from sign-in and registration to PIN codes, phone changes and
 * deletion, into typed functions that send a request to the auth service. They are built once, at
 * import, from the factories of one client, which take a path and, for some, the name of an answer
 * field such as `token`. The sign-in operations come from another module and are spread in first,
 * so a key of the same name added below them would replace one. Nothing is remembered between
 * calls: the caller has to keep what a later step needs.
 */
import { ServicePath } from "@/foundation/constants/ServicePath";
import { createApiClient } from "@/services/http/ApiClient";
import { ServiceName } from "@/services/http/addresses";
import type { OtpPurpose } from "./auth/OtpPurpose";
import { type Device, type LoginResponse, signInOperations } from "./auth/signInOperations";

/**
 * Shared by the two forgot-password requests, `validatePassword` and `pinCodeForgot`. The last two
 * name `verify_code` as an answer field; the others name none.
 */
export interface Verification {
  verify_code: string;
}

/** The details that a customer enters when opening the link of a folder. */
export interface Guest {
  name: string;
  /** In international form, with its "+". */
  phone: string;
  folder_id: string;
}

/**
 * `register` requires `account`, while `Registration` takes over the same fields as optional ones.
 */
export interface RegisterRequest {
  account: string;
  refer_code?: string;
  refer_user_id?: string;
}

/** The content of the registration form, with the code that was sent to the phone. */
export interface Registration extends Partial<RegisterRequest> {
  token: string;
  /**
   * Admits any further field of the form. The price is that the compiler does not notice a
   * misspelt key in a `Registration`.
   */
  [detail: string]: unknown;
}

export interface RegisterResponse {
  salt?: string;
}

export interface ValidatePasswordRequest {
  password: string;
  action?: OtpPurpose;
}

/**
 * Paths are relative to the auth service: "login/otp" goes out as `/auth/v1/login/otp`. The test
 * of this module accepts only small letters and hyphens between the slashes, and fails when a
 * second operation reuses a path.
 */
const { command, forOptional, forRecord } = createApiClient(ServiceName.AUTH);

/** An operation whose request and answer are passed on unchecked; only the caller knows their types. */
const passOn = (path: string) => forOptional<object, unknown>(path);

/** Every password and PIN in these requests is a digest, never the typed text. */
export const AuthService = {
  ...signInOperations,
  loginZentu: forRecord<Device & { token: string }, LoginResponse>("login-with-zentu", "token"),
  loginAnonymous: forRecord<object, LoginResponse>("login/anonymous", "token"),
  loginWeb: forRecord<Guest & Pick<Device, "device_name">, LoginResponse>("login/web", "token"),
  loginOtp: passOn("login/otp"),
  validateToken: forOptional<void, unknown>("token/validate"),

  register: forRecord<RegisterRequest, RegisterResponse>("register"),
  registerValidate: forRecord<Registration & Device, LoginResponse>("register/validate", "token"),
  registerV2: passOn("register-account"),
  registerValidateV2: passOn("register-account/validate"),

  forgotPassword: forOptional<{ account: string; device_id: string; name: string; birthday?: string }, Verification>(
    "forgot-password",
  ),
  forgotPasswordValidate: forRecord<Device & { account: string; token: string }, LoginResponse>(
    "forgot-password/validate",
    "token",
  ),
  forgotPasswordV2: forOptional<{ target: string; name: string }, Verification>("password/forgot"),
  forgotPasswordValidateV2: passOn("password/forgot/validate"),
  setupPassword: command<{ password: string }>(ServicePath.PASSWORD_SETUP),
  changePassword: forOptional<{ password: string; new_password: string }, unknown>("password/change"),
  validatePassword: forRecord<ValidatePasswordRequest, Verification>("password/validate", "verify_code"),

  pinCodeSetup: command<{ pincode: string }>("pincode/setup"),
  pinCodeChange: command<{ old_pincode: string; new_pincode: string }>("pincode/change"),
  pinCodeValidate: forOptional<{ pincode: string }, boolean>("pincode/validate"),
  pinCodeForgot: forRecord<{ password: string }, Verification>("pincode/forgot", "verify_code"),
  pinCodeForgotValidate: passOn("pincode/forgot/validate"),

  sendOtp: passOn("send-otp"),
  verifyOtp: passOn("verify-otp"),
  failedOtp: passOn("failed-otp"),

  changePhoneNumber: passOn("change-phone/request"),
  changePhoneNumberValidate: passOn("change-phone/validate"),
  changePhone: passOn("change-phone-number/request"),
  changePhoneValidate: passOn("change-phone-number/validate"),
  changeEmail: passOn("change-email"),
  changeEmailValidate: passOn("change-email/validate"),

  checkCanDeleteAccount: forOptional<void, unknown>("account/check-can-delete-account"),
  deleteAccountReason: passOn("account/add-delete-reason"),
  deleteAccount: passOn("account/delete"),

  clientBlockUser: passOn(ServicePath.BLOCK),
  clientUnBlockUser: passOn(ServicePath.UNBLOCK),
  clientGetBlockedUserList: passOn(ServicePath.BLOCK_LIST),
};
