import type { OtpPurpose } from "@/foundation/constants/OtpPurpose";
import { ServicePath } from "@/foundation/constants/ServicePath";
import type { LoginTokens } from "@/foundation/storage/session";
import { createApiClient } from "@/services/http/ApiClient";
import { ServiceName } from "@/services/http/addresses";

export interface LoginChallenge {
  salt?: string;
  verify_code: string;
}

export interface LoginResponse extends LoginTokens {
  /** Another signed-in device has to approve the sign-in first. */
  has_pending_login_request?: boolean;
  /** `correct_number` is what the user has to pick on that device. */
  login_request?: { correct_number?: number | string; user_id?: string };
}

export interface Verification {
  verify_code: string;
}

export interface RegisterRequest {
  account: string;
  refer_code?: string;
  refer_user_id?: string;
}

export interface RegisterResponse {
  salt?: string;
}

export interface ValidatePasswordRequest {
  password: string;
  action?: OtpPurpose;
}

const { command, forOptional, forRecord } = createApiClient(ServiceName.AUTH);

/** Every password and PIN here is a digest, never what was typed. */
export const AuthService = {
  login: forRecord<{ account: string; device_id: string }, LoginChallenge>("login", "verify_code"),
  loginValidate: forRecord<
    { account: string; device_id: string; device_name: string; password: string },
    LoginResponse
  >("login/validate"),
  logout: command("logout"),
  register: forRecord<RegisterRequest, RegisterResponse>("register"),
  forgotPasswordV2: forOptional<{ target: string; name: string }, Verification>("password/forgot"),
  setupPassword: command<{ password: string }>(ServicePath.PASSWORD_SETUP),
  validatePassword: forRecord<ValidatePasswordRequest, Verification>("password/validate", "verify_code"),

  pinCodeSetup: command<{ pincode: string }>("pincode/setup"),
  pinCodeChange: command<{ old_pincode: string; new_pincode: string }>("pincode/change"),
  pinCodeValidate: forOptional<{ pincode: string }, boolean>("pincode/validate"),
  pinCodeForgot: forRecord<{ password: string }, Verification>("pincode/forgot", "verify_code"),
};
