/*
 * Shows the splash while the start checks decide which screen follows. Meanwhile it connects the
 * socket for signed-in and anonymous users.
 */
import { useEffect } from "react";
import { useUnmount } from "@/foundation/hooks/useUnmount";
import { useLoginState } from "@/foundation/state/useLoginState";
import { hideLoading } from "@/kit/feedback/loading";
import { connectSocket } from "@/services/socket/socketClient";
import { runStartChecks } from "./runStartChecks";
import { SplashPicture } from "./SplashPicture";
import { useStartWork } from "./useStartWork";

export function DesktopSplashScreen() {
  const { isLoggedIn, isAnonymousLoggedIn } = useLoginState();
  const hasSession = isLoggedIn || isAnonymousLoggedIn;

  // Runs again when `hasSession` changes, so a session that appears later is connected too.
  useEffect(() => {
    if (hasSession) connectSocket();
  }, [hasSession]);

  useStartWork(runStartChecks);
  // Hides a loading indicator that would otherwise outlast the splash.
  useUnmount(hideLoading);

  // The main screen follows at once, so the colour would only cause a flash.
  return isLoggedIn ? null : <SplashPicture />;
}
