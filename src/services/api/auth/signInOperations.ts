/** The part of `AuthService` that is needed at every start. */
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

export interface Device {
  device_id: string;
  device_name: string;
}

const { command, forRecord } = createApiClient(ServiceName.AUTH);

export const signInOperations = {
  login: forRecord<{ account: string; device_id: string }, LoginChallenge>("login", "verify_code"),
  loginValidate: forRecord<Device & { account: string; password: string }, LoginResponse>("login/validate"),
  logout: command("logout"),
};
