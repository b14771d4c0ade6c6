/*
 * Holds who is signed in and how a sign-in attempt stands. The first state comes from the stored
 * session; after that only the reducers change it, and they write nothing back to storage. Success
 * and failure both end the loading state, and the desktop slice also listens for loginSuccess and
 * logoutSuccess to reset itself.
 */
import { createSlice, type PayloadAction } from "@reduxjs/toolkit";
import { getUid, hasToken } from "@/foundation/storage/session";

export enum LoginState {
  NORMAL = "normal",
  ANONYMOUS = "anonymous",
  NOT_LOGIN = "not_login",
}

interface AuthState {
  loginState: LoginState;
  uid: string | undefined;
  /** A sign-in, a registration or a recovery is running. */
  loadingLogin: boolean;
  /** Why the last of them failed, ready to be shown. */
  errorMessage: string;
}

export const authSlice = createSlice({
  name: "auth",
  // A function, so that the token and uid are read when the state is first needed, not when the
  // module loads.
  initialState: (): AuthState => ({
    loginState: hasToken() ? LoginState.NORMAL : LoginState.NOT_LOGIN,
    uid: getUid(),
    loadingLogin: false,
    errorMessage: "",
  }),
  reducers: {
    initAuth(state, { payload }: PayloadAction<{ loggedIn: boolean; uid: string | undefined }>) {
      state.loginState = payload.loggedIn ? LoginState.NORMAL : LoginState.NOT_LOGIN;
      state.uid = payload.uid;
    },
    toggleLoading(state, { payload: isLoading }: PayloadAction<boolean>) {
      // Only a start clears the old message; stopping leaves it, so that it can still be shown.
      if (isLoading) state.errorMessage = "";
      state.loadingLogin = isLoading;
    },
    setErrorMessage(state, { payload }: PayloadAction<string>) {
      if (state.errorMessage !== "") state.loadingLogin = false;
      state.errorMessage = payload;
    },
    loginSuccess(state, { payload }: PayloadAction<{ uid: string | undefined; isAnonymous?: boolean }>) {
      // Without `isAnonymous` the sign-in counts as a normal one.
      state.loginState = payload.isAnonymous ? LoginState.ANONYMOUS : LoginState.NORMAL;
      state.loadingLogin = false;
      state.uid = payload.uid;
    },
    loginFailure(state, { payload }: PayloadAction<string>) {
      state.loadingLogin = false;
      state.errorMessage = payload;
    },
    logoutSuccess(state) {
      state.loginState = LoginState.NOT_LOGIN;
      // The uid is the empty text after a sign-out, but can be undefined after initAuth, so a test
      // for undefined alone does not cover both.
      state.uid = "";
    },
  },
  selectors: {
    selectLoginState: (state) => state.loginState,
    selectUid: (state) => state.uid,
    selectLoadingLogin: (state) => state.loadingLogin,
    selectErrorMessage: (state) => state.errorMessage,
  },
});

export const { initAuth, toggleLoading, setErrorMessage, loginSuccess, loginFailure, logoutSuccess } =
  authSlice.actions;
export const { selectLoginState, selectUid, selectLoadingLogin, selectErrorMessage } = authSlice.selectors;
