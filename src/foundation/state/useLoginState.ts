import { useMemo } from "react";
import { useSelector } from "react-redux";
import { LoginState, selectLoginState } from "./authSlice";

export function useLoginState() {
  const state = useSelector(selectLoginState);
  return useMemo(
    () => ({ isLoggedIn: state === LoginState.NORMAL, isAnonymousLoggedIn: state === LoginState.ANONYMOUS }),
    [state],
  );
}

export const useIsLoggedIn = (): boolean => useLoginState().isLoggedIn;
