import { useEffect, useRef } from "react";
import { useMount } from "@/foundation/hooks/useMount";
import { useLoginState } from "@/foundation/state/useLoginState";
import { hideLoading } from "@/kit/feedback/loading";
import { Logo } from "@/kit/icons/Logo";
import { styled } from "@/kit/theme/styled";
import { useTranslator } from "@/locales/translator";
import { connectSocket } from "@/services/socket/socketClient";
import { runStartChecks } from "./runStartChecks";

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
  // A development build mounts every screen twice.
  const hasChecked = useRef(false);

  useEffect(() => {
    if (hasSession) connectSocket();
  }, [hasSession]);

  useMount(() => {
    if (!hasChecked.current) runStartChecks();
    hasChecked.current = true;
    return hideLoading;
  });

  return (
    <Page role="img" aria-label={t("title_app_screen_splash")}>
      <Logo size={90} />
    </Page>
  );
}
