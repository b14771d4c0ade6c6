/*
 * Turns the login state into two flags, which are both false when nobody is signed in.
 */
import { useMemo } from "react";
import { LoginState, selectLoginState } from "./authSlice";
import { useAppSelector } from "./storeHooks";

export function useLoginState() {
  const state = useAppSelector(selectLoginState);
  // Memoized, so that the object stays the same until the state changes and can serve as a
  // dependency.
  return useMemo(
    () => ({ isLoggedIn: state === LoginState.NORMAL, isAnonymousLoggedIn: state === LoginState.ANONYMOUS }),
    [state],
  );
}

export const useIsLoggedIn = (): boolean => useLoginState().isLoggedIn;
