import { useEffect } from "react";
import { useUnmount } from "@/foundation/hooks/useUnmount";
import { useLoginState } from "@/foundation/state/useLoginState";
import { hideLoading } from "@/kit/feedback/loading";
import { Logo } from "@/kit/icons/Logo";
import { styled } from "@/kit/theme/styled";
import { useTranslator } from "@/locales/translator";
import { connectSocket } from "@/services/socket/socketClient";
import { runStartChecks } from "./runStartChecks";
import { useStartWork } from "./useStartWork";

const Page = styled.div(({ theme }) => ({
  flex: 1,
  display: "grid",
  placeItems: "center",
  backgroundColor: theme.color.primary,
}));

export function DesktopSplashScreen() {
  const { t } = useTranslator();
  const { isLoggedIn, isAnonymousLoggedIn } = useLoginState();
  const hasSession = isLoggedIn || isAnonymousLoggedIn;

  useEffect(() => {
    if (hasSession) connectSocket();
  }, [hasSession]);

  useStartWork(runStartChecks);
  useUnmount(hideLoading);

  // The main screen follows at once, so the colour would only cause a flash.
  if (isLoggedIn) return null;
  return (
    <Page role="img" aria-label={t("title_app_screen_splash")}>
      <Logo size={90} />
    </Page>
  );
}
