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
  /** For a caller that navigates by itself. */
  ignoreNavigateLogin?: boolean;
  /** The caller has already cleared the session, so only the slices are reset. */
  isCleared?: boolean;
}

export const LOGIN = createAction<LoginPayload>("LOGIN");

/** Slices with data of the user reset themselves on this action. */
export const LOGOUT = createAction<LogoutOptions | undefined>("LOGOUT");

export const FETCH_GENERAL = createAction<RequestPayload<GeneralRequest, General>>("FETCH_GENERAL");

/** With the newest version that the service announces. */
export const updateVersionCode = createAction<General["version"]>("updateVersionCode");

/** For slices that store a part of the answer. */
export const fetchGeneralSuccess = createAction<General>("fetchGeneralSuccess");
