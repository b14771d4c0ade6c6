import { useEffect } from "react";
import { selectErrorMessage, selectLoadingLogin, setErrorMessage } from "@/foundation/state/authSlice";
import { useAppDispatch, useAppSelector } from "@/foundation/state/storeHooks";
import { hideLoading, showLoading } from "@/kit/feedback/loading";

/**
 * Shows the overlay while a sign-in runs, and returns the failure of the last one on this screen. It also hides the
 * overlay of a sign-out that led to this screen.
 */
export function useSignInProgress(): { errorMessage: string } {
  const dispatch = useAppDispatch();
  const isRunning = useAppSelector(selectLoadingLogin);

  useEffect(() => {
    const forgetError = () => void dispatch(setErrorMessage(""));
    forgetError();
    return forgetError;
  }, [dispatch]);

  useEffect(() => {
    if (isRunning) showLoading();
    else hideLoading();
    return hideLoading;
  }, [isRunning]);

  return { errorMessage: useAppSelector(selectErrorMessage) };
}
