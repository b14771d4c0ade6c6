/** The request actions of the start, the sign-in and the sign-out. Each is named as its type. */
import { createAction } from "@reduxjs/toolkit";
import type {
  LoginResponse,
  RegisterRequest,
  RegisterResponse,
  ValidatePasswordRequest,
  Verification,
} from "@/services/api/AuthService";
import type { General, GeneralRequest } from "@/services/api/SocialService";
import type { RequestCallback, RequestPayload } from "@/services/requests/RequestCallback";

export interface LoginPayload {
  /** In international form, with its "+". */
  phone: string;
  /** As typed. */
  password: string;
  /** Called only when another device has to approve the sign-in. A failure goes to the `auth` slice and a toast. */
  callback?: Pick<RequestCallback<LoginResponse>, "onSuccess">;
}

export interface RegisterPayload extends RegisterRequest {
  callback?: RequestCallback<RegisterResponse>;
}

export interface SetupPasswordPayload {
  /** As typed. */
  password: string;
  /** The answer of the recovery's code check, which becomes the session. */
  data: LoginResponse;
  callback?: Pick<RequestCallback, "onFailure">;
}

export const LOGIN = createAction<LoginPayload>("LOGIN");

/** Slices that hold something of the user reset on it. */
export const LOGOUT = createAction("LOGOUT");

export const REGISTER = createAction<RegisterPayload>("REGISTER");

export const SETUP_PASSWORD = createAction<SetupPasswordPayload>("SETUP_PASSWORD");

export const ValidatePassword = createAction<RequestPayload<ValidatePasswordRequest, Verification>>("ValidatePassword");

export const FETCH_GENERAL = createAction<RequestPayload<GeneralRequest, General>>("FETCH_GENERAL");

/** For slices that keep something of the answer. */
export const fetchGeneralSuccess = createAction<General>("fetchGeneralSuccess");
