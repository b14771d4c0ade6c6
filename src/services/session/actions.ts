/** The request actions of the start, the password login and the sign-out. Each is named as its type. */
import { createAction } from "@reduxjs/toolkit";
import type { LoginResponse } from "@/services/api/auth/signInOperations";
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

export interface LogoutOptions {
  /** For a caller that leads to the next screen by itself. */
  ignoreNavigateLogin?: boolean;
  /** The caller has cleared the session itself: only the slices are left to reset. */
  isCleared?: boolean;
}

export const LOGIN = createAction<LoginPayload>("LOGIN");

/** Slices that hold something of the user reset on it. */
export const LOGOUT = createAction<LogoutOptions | undefined>("LOGOUT");

export const FETCH_GENERAL = createAction<RequestPayload<GeneralRequest, General>>("FETCH_GENERAL");

/** For slices that keep something of the answer. */
export const fetchGeneralSuccess = createAction<General>("fetchGeneralSuccess");
